import * as Application from 'expo-application'
import { getLocales } from 'expo-localization'
import { Platform } from 'react-native'
import type { Device } from './device.types'

const isAndroid = Platform.OS === 'android'

export const device: Device = {
  applicationId: Application.applicationId ?? '',
  uniqueId: async () => (isAndroid ? Application.getAndroidId() : ((await Application.getIosIdForVendorAsync()) ?? '')),
  clientType: isAndroid ? 1 : 0,
  buildNumber: Number(Application.nativeBuildVersion) || 0,
  version: Application.nativeApplicationVersion ?? '',
  locales: () => getLocales().map(({ languageTag }) => languageTag),
}
