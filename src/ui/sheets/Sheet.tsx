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
  /** Shown to the left of the title: one icon or a short text button. */
  corner?: ReactNode
  /** Shown to the right of the title: one icon. */
  action?: ReactNode
  /** Shown under the title: what the sheet is about, such as a network. */
  about?: ReactNode
  /** Covers the whole screen, with the close button beside the title. */
  isWhole?: boolean
  /** Style of the content box, which has a padding of 16. Set the padding to 0 for content from edge to edge. */
  style?: StyleProp<ViewStyle>
  children: ReactNode
}

/**
 * A sheet at the bottom edge of the screen, about one subject. It is rendered above everything else, but reads the React context
 * of the place where it is declared. It scrolls when its content is too high; a ScrollView with `flexShrink: 1` around one part
 * keeps the other parts in view. Declare a sheet beside a ScrollView, not inside it: there the first tap would only close the
 * keyboard.
 */
export function Sheet({ title, corner, action, about, isWhole, style, children, ...controlProps }: Props) {
  const control = useControl(controlProps)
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
          {/* A sheet without `onClose` would trap the user on the error view, so its errors go to the boundary outside. */}
          {control.onClose ? <ErrorBoundary>{children}</ErrorBoundary> : children}
        </SheetContent>
      </View>
    </Layer>
  )
}
