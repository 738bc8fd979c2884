import { fromByteArray } from 'react-native-quick-base64'
import type { DataUri } from './dataUri.types'

export const dataUri: DataUri = async (bytes, type) => `data:${type};base64,${fromByteArray(bytes)}`
