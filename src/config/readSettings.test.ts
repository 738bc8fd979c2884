import { readFileSync } from 'node:fs'
import { parseEnv } from 'node:util'
import { expect, test } from 'vitest'
import { readNativeSettings, readSettings } from './readSettings'

const example = parseEnv(readFileSync('.env.example', 'utf8'))

test('the example file has every setting', () => {
  expect(readSettings(example)).toMatchObject({ API_HOST: 'api.vantorel.example' })
  expect(readSettings({ ...example, EXPO_PUBLIC_API_HOST: 'http://localhost:8080' }).API_HOST).toBe('http://localhost:8080')
})

test('an incomplete build stops and names the wrong settings, but not their values', () => {
  const wrong = { ...example, EXPO_PUBLIC_ENCODE_KEY: 'too-short', EXPO_PUBLIC_API_HOST: '', EXPO_PUBLIC_SENTRY_HOST: 'a b' }
  const message = /API_HOST is missing.*SENTRY_HOST is malformed.*ENCODE_KEY is malformed: it takes 15 characters/s
  expect(() => readSettings(wrong)).toThrow(message)
  expect(() => readSettings(wrong)).not.toThrow(/too-short/)
})

test('a production build stops without the update certificate', () => {
  expect(readNativeSettings(example, false)).toEqual({ appleTeamId: '0000000000' })
  expect(() => readNativeSettings(example, true)).toThrow('UPDATE_CERTIFICATE is missing')
})
