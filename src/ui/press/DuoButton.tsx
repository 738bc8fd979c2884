import { type StyleProp, View, type ViewStyle } from 'react-native'
import { Button } from './Button'

type Props = {
  cancelTitle: string
  onCancel: () => void
  confirmTitle: string
  onConfirm: () => void
  disableConfirm?: boolean
  /** The confirm button ignores presses and shows a spinner. */
  isLoading?: boolean
  style?: StyleProp<ViewStyle>
}

/** The two buttons at the end of most sheets: cancel and confirm. */
export function DuoButton({ cancelTitle, onCancel, confirmTitle, onConfirm, disableConfirm, isLoading, style }: Props) {
  return (
    <View style={[{ flexDirection: 'row', gap: 12 }, style]}>
      <Button tone="soft" title={cancelTitle} onPress={onCancel} style={half} />
      <Button title={confirmTitle} onPress={onConfirm} disabled={disableConfirm} isLoading={isLoading} style={half} />
    </View>
  )
}

const half = { flex: 1 }
