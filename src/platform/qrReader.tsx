import { CameraView, useCameraPermissions } from 'expo-camera'
import { useEffect, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { appState } from './appState'
import type { QrReaderProps } from './qrReader.types'

/** What the camera sees. The user is asked for it once each time, as long as he may be: Android forgets a yes for "only this time". */
export function QrReader({ onRead, denied, style, children }: QrReaderProps) {
  const [permission, ask, look] = useCameraPermissions()
  const [isRefused, setRefused] = useState(false)
  const canAsk = permission !== null && !permission.granted && permission.canAskAgain
  useEffect(() => {
    if (canAsk) void ask().then(({ granted }) => setRefused(!granted))
  }, [canAsk, ask])
  // It may have been given in the settings meanwhile.
  useEffect(() => appState.watch((isActive) => isActive && void look()), [look])

  if (permission && !permission.granted && (isRefused || !canAsk)) return denied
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
