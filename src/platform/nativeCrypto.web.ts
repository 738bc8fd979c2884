import type { NativeCrypto } from './nativeCrypto.types'
import { cryptoOver } from './subtleCrypto'

export const nativeCrypto: NativeCrypto = cryptoOver(crypto)
