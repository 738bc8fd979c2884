import { type ReactNode, useRef } from 'react'
import { type HostInstance, type StyleProp, View, type ViewStyle } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { strings } from '@/i18n/strings'
import { IconButton } from '@/ui/press/IconButton'
import { ErrorBoundary } from '@/ui/pages/ErrorBoundary'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useClasses, useScreen } from '@/ui/theme/theme'
import { type Control, useControl } from './control'
import { Layer } from './Layer'
import { SheetContent } from './SheetContent'

type Props = Control & {
  title?: string
  /** At the left end of the title's line: one icon, or a short word to press. */
  corner?: ReactNode
  /** At its right end: one icon. */
  action?: ReactNode
  /** Under the title: whose subject it is. */
  about?: ReactNode
  /** Takes the whole screen. Its cross stands in the title's line. */
  isWhole?: boolean
  /** Of the box with the content, which is inset by 16. What goes from edge to edge sets its padding to 0. */
  style?: StyleProp<ViewStyle>
  children: ReactNode
}

/**
 * One subject, laid against the bottom edge of the screen. It is drawn above everything, and still reads the context of
 * the place where it is declared. It scrolls where its content finds no room; a ScrollView with `flexShrink: 1` around a part
 * keeps the rest in view. Declare a sheet beside a ScrollView, not in it: there it loses the first tap while the keyboard is open.
 */
export function Sheet({ title, corner, action, about, isWhole, style, children, ...given }: Props) {
  const control = useControl(given)
  const heading = useRef<HostInstance>(null)
  const { height } = useScreen()
  const { top, bottom } = useSafeAreaInsets()
  const tw = useClasses()

  return (
    <Layer {...control} label={title} heading={heading} isWhole={isWhole}>
      <View
        style={[
          tw('shrink overflow-hidden bg-card'),
          isWhole ? { height, paddingTop: top } : [tw('rounded-t-2xl'), { maxHeight: 0.8 * height }],
        ]}
      >
        {title ? (
          <View style={[tw('px-4 py-3'), !isWhole && tw('border-b border-line')]}>
            <Text
              ref={heading}
              role="heading"
              type={TextType.HeadingLarge}
              numberOfLines={corner || action ? 2 : undefined}
              twClassName={corner || action ? 'text-center px-16' : 'text-center'}
              label={title}
            />
            {about && <View style={tw('pt-1 items-center')}>{about}</View>}
            {corner && <View style={tw('absolute left-4 top-0 bottom-0 justify-center')}>{corner}</View>}
            {(isWhole || action) && (
              <View style={tw('absolute right-4 top-0 bottom-0 justify-center')}>
                {action ?? <IconButton icon="IconXMark" label={strings('browser.close')} onPress={control.onClose} />}
              </View>
            )}
          </View>
        ) : null}
        <SheetContent heading={title ? undefined : heading} style={[{ padding: 16, paddingBottom: 16 + bottom }, style]}>
          {/* One that cannot be closed would hold its user: it fails with what is around it. */}
          {control.onClose ? <ErrorBoundary>{children}</ErrorBoundary> : children}
        </SheetContent>
      </View>
    </Layer>
  )
}
