import type { RootState } from '@/data/state'
import { formatDateTime } from '@/i18n/dates'

/** Milliseconds as a date; "-" for a moment that was never noted. */
export const dateOf = (ms?: number) => (ms ? formatDateTime(ms / 1000) : '-')

/** The history of the accounts on this phone, in the words that the makers' support reads. */
export function accountLog({ engine, wallet }: Pick<RootState, 'engine' | 'wallet'>) {
  const head = [
    `Account created on: ${dateOf(engine.createdAt)}`,
    `latest updated on: ${dateOf(engine.updatedAt)}`,
    `created version: ${engine.createdVersion || '-'}`,
  ]
  const accounts = Object.values(wallet.persistedData).map((account) => [
    `Wallet address: ${account.address}`,
    `created on: ${dateOf(account.createdAt)}`,
    `created by system: ${!account.isImported}`,
    `backed up: ${Boolean(account.isBackUp)}`,
    `removed on: ${dateOf(account.removedAt)}`,
  ])
  return [head, ...accounts].map((facts) => `${facts.join(', ')}\n\n`).join('')
}

const sizeOf = (value: unknown) => (JSON.stringify(value) ?? '').length

/** How much the store holds, in all and slice by slice. */
export const storageLog = (state: RootState) => [
  { label: 'Storage', value: `Size: ${sizeOf(state)}` },
  ...Object.entries(state).map(([label, slice]) => ({ label, value: `${Object.keys(slice).length} (size ${sizeOf(slice)})` })),
]
