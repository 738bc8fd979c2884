import { getGraphDetails } from '@/data/graph/requests'
import { getSignalsByTag } from '@/data/signals/requests'
import { followingSignalsSelector, latestSignalsSelector } from '@/data/signals/selectors'
import type { RootState } from '@/data/state'
import {
  getAddressBasicInfo,
  getEntityBasicInfo,
  getOnchainPnlByAddress,
  getOnchainPnlByEntity,
  getTransactionsByAddress,
  getTransactionsByEntity,
  getTransactionsByToken,
} from '@/data/targets/requests'
import { getMonitorTokens } from '@/data/tokens/requests'
import { formatDateTime } from '@/i18n/dates'
import { recordsOf } from '@/store/answers'

/** Formats Unix milliseconds as a date, or as "-" when the time is unknown. */
export const dateOf = (ms?: number) => (ms ? formatDateTime(ms / 1000) : '-')

/** The history of the accounts on this phone, as a text for support. */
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

const rowsOf = (pages: { items: unknown[] }[]) => pages.flatMap(({ items }) => items)

/** The size of the store and of its largest parts, in English for support. */
export function storageLog(state: RootState) {
  const kept: [label: string, entries: unknown[], unit?: string][] = [
    ['Stored signals', latestSignalsSelector(state)],
    ['Following signals', followingSignalsSelector(state)],
    ['Address info', recordsOf(state, getAddressBasicInfo), 'address'],
    ['PnL by address', recordsOf(state, getOnchainPnlByAddress), 'address'],
    ['Entity info', recordsOf(state, getEntityBasicInfo), 'entity'],
    ['PnL by entity', recordsOf(state, getOnchainPnlByEntity), 'entity'],
    ['Transaction by tokens', recordsOf(state, getTransactionsByToken).flat()],
    ['Transaction by address', recordsOf(state, getTransactionsByAddress).flat()],
    ['Transaction by entity', recordsOf(state, getTransactionsByEntity).flat()],
    ['Number of signals by tag', rowsOf(recordsOf(state, getSignalsByTag)), 'signals'],
    ['Monitor tokens', recordsOf(state, getMonitorTokens).flat(), 'address'],
    ['Visualizer', recordsOf(state, getGraphDetails), 'visualizer'],
  ]
  return [
    { label: 'Storage', value: `Size: ${sizeOf(state)}` },
    ...kept.map(([label, entries, unit = '']) => ({
      label: `${label}:`,
      value: `${entries.length} ${unit} (size ${sizeOf(entries)})`.replace('  ', ' '),
    })),
  ]
}
