import { type ReactNode, useRef } from 'react'
import { type HostInstance, Pressable, type StyleProp, useWindowDimensions, View, type ViewStyle } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { strings } from '@/i18n/strings'
import { Text } from '@/ui/Text'
import { type Control, Layer, useControl } from './Layer'

type Props = Control & {
  title?: string
  /** Of the box with the content, which is inset by 16. A list that goes from edge to edge sets `padding` to 0. */
  style?: StyleProp<ViewStyle>
  children: ReactNode
}

/**
 * One subject, laid against the bottom edge. It is drawn above everything, and still reads the context of the place
 * where it is declared. Content that may get long brings its own ScrollView with `flexShrink: 1`; in a ScrollView
 * around it, it would lose the first tap while the keyboard is open.
 */
export function Sheet({ title, style, children, ...given }: Props) {
  const control = useControl(given)
  const heading = useRef<HostInstance>(null)
  const { height } = useWindowDimensions()
  const { bottom } = useSafeAreaInsets()

  return (
    <Layer {...control} label={title} heading={heading}>
      {control.onClose && (
        <Pressable
          role="button"
          aria-label={strings('browser.close')}
          onPress={control.onClose}
          style={{
            width: 48,
            height: 48,
            marginBottom: 16,
            borderRadius: 24,
            alignSelf: 'center',
            alignItems: 'center',
            justifyContent: 'center',
            backgroundColor: 'white',
          }}
        >
          <Text>✕</Text>
        </Pressable>
      )}
      <View
        ref={heading}
        style={{
          flexShrink: 1,
          maxHeight: 0.8 * height,
          borderTopLeftRadius: 16,
          borderTopRightRadius: 16,
          backgroundColor: 'white',
        }}
      >
        {title && <Text role="heading">{title}</Text>}
        <View style={[{ flexShrink: 1, padding: 16, paddingBottom: 16 + bottom }, style]}>{children}</View>
      </View>
    </Layer>
  )
}
