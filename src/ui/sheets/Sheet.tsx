import { type ReactNode, useRef } from 'react'
import { type HostInstance, type StyleProp, View, type ViewStyle } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { ErrorBoundary } from '@/ui/ErrorBoundary'
import { Text } from '@/ui/Text'
import { TextType } from '@/ui/TextType'
import { useAppColor, useClasses, useScreen } from '@/ui/theme/theme'
import { type Control, Layer, useControl } from './Layer'

type Props = Control & {
  title?: string
  /** Of the box with the content, which is inset by 16. What goes from edge to edge sets its padding to 0. */
  style?: StyleProp<ViewStyle>
  children: ReactNode
}

/**
 * One subject, laid against the bottom edge of the screen. It is drawn above everything, and still reads the context of
 * the place where it is declared. Content that may get long brings its own ScrollView with `flexShrink: 1`. Declare a
 * sheet beside a ScrollView, not in it: there it loses the first tap while the keyboard is open.
 */
export function Sheet({ title, style, children, ...given }: Props) {
  const control = useControl(given)
  const heading = useRef<HostInstance>(null)
  const { height } = useScreen()
  const { bottom } = useSafeAreaInsets()
  const colors = useAppColor()
  const tw = useClasses()

  return (
    <Layer {...control} label={title} heading={heading}>
      <View style={[tw('shrink rounded-t-2xl overflow-hidden bg-bgPrimary dark:bg-bgDarkPrimary'), { maxHeight: 0.8 * height }]}>
        {title ? (
          <View style={[tw('px-4 py-3 border-b'), { borderColor: colors.linePrimary }]}>
            <Text ref={heading} role="heading" type={TextType.HeadingLarge} twClassName="text-center" label={title} />
          </View>
        ) : null}
        <View ref={title ? undefined : heading} style={[tw('shrink p-4'), { paddingBottom: 16 + bottom }, style]}>
          {/* One that cannot be closed would hold its user: it fails with what is around it. */}
          {control.onClose ? <ErrorBoundary>{children}</ErrorBoundary> : children}
        </View>
      </View>
    </Layer>
  )
}
