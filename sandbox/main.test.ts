import { execFileSync, spawn } from 'node:child_process'
import { once } from 'node:events'
import { delimiter } from 'node:path'
import { createInterface } from 'node:readline'
import { expect, onTestFinished, test } from 'vitest'

/** The process ids of all descendants of a process. */
function childrenOf(parent: number): number[] {
  const all = execFileSync('ps', ['-eo', 'pid=,ppid='], { encoding: 'utf8' }).matchAll(/(\d+) +(\d+)/g)
  const children = Array.from(all).flatMap(([, id, of]) => (Number(of) === parent ? Number(id) : []))
  return [...children, ...children.flatMap(childrenOf)]
}
function isRunning(id: number) {
  try {
    return process.kill(id, 0)
  } catch {
    return false
  }
}

test(
  'after SIGKILL, twice in a row, the sandbox leaves no process running and no port in use',
  { timeout: 240_000 },
  async () => {
    // Without node_modules in the PATH this runs the machine's own Node. If it is too old, it has to start the installed one.
    const PATH = process.env
      .PATH!.split(delimiter)
      .filter((folder) => !folder.includes('node_modules'))
      .join(delimiter)
    let port = '0'
    for (let round = 0; round < 2; round++) {
      const sandbox = spawn('node', ['sandbox', '--port', port], {
        env: { ...process.env, PATH },
        stdio: ['ignore', 'pipe', 'inherit'],
      })
      onTestFinished(() => void sandbox.kill())
      const [address] = await Promise.race([once(createInterface(sandbox.stdout), 'line'), once(sandbox, 'exit')])
      expect(address).toMatch(/^http:/) // The second round uses the port of the first, so that must be free again.
      port = new URL(address).port
      const block = await fetch(`${address}/node/1`, { method: 'POST', body: '{"method": "eth_blockNumber"}' })
      expect(await block.json()).toMatchObject({ result: expect.stringMatching(/^0x/) })
      const children = childrenOf(sandbox.pid!)
      expect(children.length).toBeGreaterThan(0)
      sandbox.kill('SIGKILL')
      // Any answer would come from a process that still runs.
      await expect
        .poll(
          () =>
            fetch(address).then(
              () => 'answers',
              () => 'gone',
            ),
          { timeout: 60_000 },
        )
        .toBe('gone')
      await expect.poll(() => children.filter(isRunning), { timeout: 60_000 }).toEqual([])
    }
  },
)
