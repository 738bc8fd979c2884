import type { KeyValueStore } from '@/platform/keyValueStore.types'

/**
 * Whether a dapp is connected, or waits for the user's word: only then is the client needed at the start of the app. These are
 * its own keys.
 */
export const holdsDapps = (store: Pick<KeyValueStore, 'getString'>) =>
  ['session', 'proposal'].some((name) => (store.getString(`wc@2:client:0.3//${name}`) ?? '[]') !== '[]')
