import { useState } from 'react'
import { View } from 'react-native'
import { ToastTypes } from '@/config/toastTypes'
import { Button } from '@/ui/press/Button'
import { ToastMessage } from './ToastMessage'

const message = 'The RPC on Ethereum is disconnected'

export function Samples() {
  const [visibility, setVisibility] = useState(true)
  return (
    <>
      <Button size="small" tone="quiet" title={visibility ? 'Hide' : 'Show'} onPress={() => setVisibility(!visibility)} />
      {Object.values(ToastTypes).map((type) => (
        <View key={type} style={{ height: 64 }}>
          <ToastMessage toast={{ type, message, nonce: '42', bottomMargin: 0, visibility }} onHide={() => setVisibility(false)} />
        </View>
      ))}
    </>
  )
}
