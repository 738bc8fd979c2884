import { expect, test, vi } from 'vitest'
import { log } from './log'

test('codes are logged, but nothing that could open a wallet or an account', () => {
  const written = vi.spyOn(console, 'warn').mockImplementation(() => {})
  const phrase = 'test test test test test test test test test test test junk'
  log('ERROR', 'http', {
    path: 'general/get_global_config',
    result: 'http_503',
    error: new Error(phrase),
    text: phrase,
    joined: phrase.replaceAll(' ', '-'),
    privateKey: 'short',
    accessToken: 'abc',
    entered: '123456',
    address: '0xf39fd6e51aad88f6f4ce6ab8827279cfffb92266',
    record: { nested: phrase },
  })
  expect(written.mock.calls).toEqual([
    [
      'ERROR',
      'http',
      {
        path: 'general/get_global_config',
        result: 'http_503',
        error: 'Error',
        text: '(59 characters)',
        joined: '(59 characters)',
        privateKey: '(hidden)',
        accessToken: '(hidden)',
        entered: '(6 characters)',
        address: '(42 characters)',
        record: '(72 characters)',
      },
    ],
  ])
})
