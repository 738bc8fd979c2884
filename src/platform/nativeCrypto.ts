import { getRandomValues, subtle } from 'react-native-quick-crypto'
import type { NativeCrypto } from './nativeCrypto.types'
import { cryptoOver } from './subtleCrypto'

export const nativeCrypto: NativeCrypto = cryptoOver({
  getRandomValues: getRandomValues as Crypto['getRandomValues'],
  subtle: subtle as unknown as SubtleCrypto,
})
