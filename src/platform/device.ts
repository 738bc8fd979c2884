import * as Application from 'expo-application'
import { getLocales } from 'expo-localization'
import type { Device } from './device.types'

export const device: Device = {
  applicationId: Application.applicationId ?? '',
  buildNumber: Number(Application.nativeBuildVersion) || 0,
  version: Application.nativeApplicationVersion ?? '',
  locales: () => getLocales().map(({ languageTag }) => languageTag),
}
