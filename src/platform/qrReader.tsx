import { CameraView, useCameraPermissions } from 'expo-camera'
import { useEffect, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { appState } from './appState'
import type { QrReaderProps } from './qrReader.types'

/** The camera view. Asks for the permission on every mount if necessary, because Android forgets the answer "only this time". */
export function QrReader({ onRead, denied, style, children }: QrReaderProps) {
  const [permission, ask, refresh] = useCameraPermissions()
  const [isRefused, setRefused] = useState(false)
  const canAsk = permission !== null && !permission.granted && permission.canAskAgain
  useEffect(() => {
    if (canAsk) void ask().then(({ granted }) => setRefused(!granted))
  }, [canAsk, ask])
  // The user may have granted the permission in the settings.
  useEffect(() => appState.watch((isActive) => isActive && void refresh()), [refresh])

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
