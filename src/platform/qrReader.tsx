import { CameraView, useCameraPermissions } from 'expo-camera'
import { useEffect } from 'react'
import { StyleSheet, View } from 'react-native'
import { appState } from './appState'
import type { QrReaderProps } from './qrReader.types'

/** What the camera sees. The user is asked for it when it is first wanted. */
export function QrReader({ onRead, denied, style, children }: QrReaderProps) {
  const [permission, ask, look] = useCameraPermissions()
  const isAsked = permission?.status === 'undetermined'
  useEffect(() => {
    if (isAsked) void ask()
  }, [isAsked, ask])
  // It may have been given in the settings meanwhile.
  useEffect(() => appState.watch((isActive) => isActive && void look()), [look])

  if (permission?.status === 'denied') return denied
  return (
    <View style={style}>
      {permission?.granted && (
        <CameraView
          style={StyleSheet.absoluteFill}
          facing="back"
          barcodeScannerSettings={{ barcodeTypes: ['qr'] }}
          onBarcodeScanned={({ data }) => onRead(data)}
        />
      )}
      {children}
    </View>
  )
}
