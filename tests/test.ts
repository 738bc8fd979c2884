import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { createInterface } from 'node:readline'
import { test as base, expect } from '@playwright/test'
import type { simulator as Simulator } from '@/platform/simulator.web'
import { skipGreeting } from './skipGreeting'

export { expect }

declare global {
  /** For page.evaluate(() => simulator.set(...)). */
  var simulator: typeof Simulator
}

type Fixtures = {
  /** Whether the app opens for the first time, with its greeting. */
  isNewUser: boolean
  /** The address of the test's own sandbox. */
  sandbox: string
  /** Calls the sandbox's controls: steer('GET requests'), steer('POST rules', { ... }). */
  steer: (call: string, body?: object) => Promise<any>
}

/**
 * Every test gets its own sandbox, and page.goto('/') opens the app in it. An error that the page does not catch fails the test.
 */
export const test = base.extend<Fixtures>({
  isNewUser: [false, { option: true }],
  sandbox: [
    async ({}, run) => {
      // With an 'ipc' channel, the sandbox ends even when this process is killed.
      const sandbox = spawn('node', ['sandbox', '--port', '0'], { stdio: ['ignore', 'pipe', 'inherit', 'ipc'] })
      const ended = once(sandbox, 'exit')
      const [address] = await Promise.race([once(createInterface(sandbox.stdout!), 'line'), ended])
      if (typeof address !== 'string') throw new Error('The sandbox ended before it gave its address.')
      await run(address)
      sandbox.kill()
      await ended
    },
    { auto: true },
  ],
  baseURL: ({ sandbox }, run) => run(sandbox),
  page: async ({ page, isNewUser }, run) => {
    if (!isNewUser) await skipGreeting(page)
    const errors: Error[] = []
    page.on('pageerror', (error) => errors.push(error))
    await run(page)
    expect(errors, 'errors that the page did not catch').toEqual([])
  },
  steer: ({ sandbox }, run) =>
    run(async (call, body) => {
      const [method, path] = call.split(' ')
      const response = await fetch(`${sandbox}/_sandbox/${path}`, { method, body: body && JSON.stringify(body) })
      if (!response.ok) throw new Error(`${call}: ${await response.text()}`)
      return response.json()
    }),
})
