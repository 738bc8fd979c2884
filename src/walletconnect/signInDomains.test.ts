import { base58 } from '@scure/base'
import { toHex } from 'viem'
import { expect, test } from 'vitest'
import { EChainType } from '@/config/chainTypes'
import { DEFAULT_HOST } from '@/config/hosts'
import { Budget } from '@/lib/Budget'
import { signInMessage } from '@/wallet/signIn'
import { messageReaders } from './messages'
import { signsInElsewhere } from './signInDomains'

const me = '0x71C7656EC7ab88b098defB751B7401B5f6d8976F'
const solanaMe = 'D8GEuTCfFfwKrRiyKHJ4M7pNTgzWyvwLdFhPMjBDV7fV'
const signInTo = (site: string, statement = '', account = `Ethereum account:\n${me}`) =>
  `${site} wants you to sign in with your ${account}\n\n${statement}\n\nURI: https://kite.example/login\nVersion: 1\nChain ID: 1\nNonce: 8f41c0d27ab3\nIssued At: 2026-12-25T09:41:07.000Z`
const typed = (statement: string) => ({
  domain: { name: 'Kite', chainId: 1 },
  primaryType: 'Login',
  types: { Login: [{ name: 'statement', type: 'string' }] },
  message: { statement },
})

/** The warnings on the sheet when a site asks for this signature. */
async function warningsFor(method: string, params: unknown, host?: string) {
  const { text, isCode } = await messageReaders[method]!(params, solanaMe, new Budget())
  return { elsewhere: signsInElsewhere(text, host), isCode: Boolean(isCode) }
}

test.each([
  { text: signInTo('kite.example') },
  { text: signInTo('https://kite.example', 'Log in to Kite. It is free.') },
  { text: signInTo('app.kite.example:8443') },
  { text: signInTo('app.kite.example'), host: 'www.kite.example' },
  { text: signInTo('kite.example'), host: 'app.kite.example' },
  { text: signInTo('localhost:3000'), host: 'localhost:3000' },
  { text: signInTo('Kite Swap Inc.', '', `account:\n${me}`) },
  {
    text: `Welcome to Kite!\n\nClick to sign in and accept the Kite Terms of Service: https://terms.example/kite\n\nWallet address:\n${me}\n\nNonce:\n550e8400-e29b-41d4-a716-446655440000`,
  },
  { text: 'I am signing my one-time nonce: 482113' },
  { text: '8f41c0d27ab3' },
  { text: `Sign in to Kite at ${1_798_190_000_000}` },
])('an ordinary log-in has no warning: $text', async ({ text, host = 'kite.example' }) => {
  const none = { elsewhere: undefined, isCode: false }
  expect(await warningsFor('personal_sign', [text, me], host)).toEqual(none)
  expect(await warningsFor('personal_sign', [toHex(text), me], host)).toEqual(none)
  expect(await warningsFor('eth_signTypedData_v4', [me, typed(`Hello!\n${text}`)], host)).toEqual(none)
  const onSolana = text.replace('Ethereum', 'Solana').replace(me, solanaMe)
  const message = base58.encode(new TextEncoder().encode(onSolana))
  expect(await warningsFor('solana_signMessage', { message, pubkey: solanaMe }, host)).toEqual(none)
})

const extra = { nonce: 'n1', issue_at: '2024-03-05T07:08:09.010Z', domain: 'kite.example', version: 1 }
test.each([
  { text: signInTo('bank.example'), elsewhere: 'bank.example' },
  { text: signInTo('https://bank.example'), elsewhere: 'bank.example' },
  { text: signInTo('bank.example'), host: undefined, elsewhere: 'bank.example' },
  { text: signInTo('notkite.example'), elsewhere: 'notkite.example' },
  { text: signInTo('kite.hosts.example'), host: 'thief.hosts.example', elsewhere: 'kite.hosts.example' },
  { text: signInTo('bank.com'), host: 'com', elsewhere: 'bank.com' },
  { text: signInTo('bank.com'), host: 'www.com:8443', elsewhere: 'bank.com' },
  { text: signInTo('bank.example/.kite.example'), elsewhere: 'bank.example/.kite.example' },
  { text: signInTo('bank.example@kite.example'), elsewhere: 'bank.example@kite.example' },
  { text: signInTo('ba\u200bnk.example'), elsewhere: 'bank.example' },
  { text: signInMessage({ address: me, chainId: 1, chainType: EChainType.EVM }, extra), elsewhere: DEFAULT_HOST },
])('a log-in at $elsewhere has a warning when $host asks for it', async ({ text, elsewhere, ...asked }) => {
  const host = 'host' in asked ? asked.host : 'kite.example'
  expect(await warningsFor('personal_sign', [text, me], host)).toMatchObject({ elsewhere })
  expect(await warningsFor('eth_signTypedData_v4', [me, typed(`Hello!\n${text}`)], host)).toMatchObject({ elsewhere })
})
