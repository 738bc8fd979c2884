import type { ReactNode } from 'react'
import { type ColorValue, type StyleProp, View, type ViewStyle } from 'react-native'
import { strings } from '@/i18n/strings'
import { Icon } from '@/ui/icons/Icon'
import { IconButton } from '@/ui/press/IconButton'
import { PlainInput } from './PlainInput'
import { Text } from '@/ui/text/Text'
import type { InputState } from './TextInput'
import { useAppColor, useClasses } from '@/ui/theme/theme'

type Props = {
  /** Omitted if the bar is only part of a button that opens the search page. */
  stateInputSearch?: InputState
  /** Called at every keystroke, without a debounce. */
  setStateInputSearch?: (state: InputState) => void
  searchPlaceholder?: string
  autoFocus?: boolean
  setIsFocused?: (isFocused: boolean) => void
  showClearButton?: boolean
  /** Shown in place of the search icon. */
  icon?: ReactNode
  iconColor?: ColorValue
  /** Classes for both the placeholder and the typed text. */
  placeholderTextType?: string
  /** `none` lets presses through to the button around the bar. */
  pointerEvents?: 'none'
  style?: StyleProp<ViewStyle>
}

export function SearchBar({ stateInputSearch, setStateInputSearch, setIsFocused, icon, ...props }: Props) {
  const tw = useClasses()
  const colors = useAppColor()
  const placeholder = props.searchPlaceholder || strings('general.search')
  const text = tw(`${props.placeholderTextType ?? 'text-base font-inter leading-5'} text-primary p-0 flex-1`)
  const change = (value: string) => setStateInputSearch?.({ value, error: null })

  return (
    <View
      pointerEvents={props.pointerEvents}
      aria-hidden={props.pointerEvents === 'none'}
      style={[tw('w-full h-10 px-3 flex-row items-center gap-2 rounded-full bg-quiet'), props.style]}
    >
      {icon ?? <Icon name="IconSearch" size={20} color={props.iconColor ?? colors.iconPrimary} />}
      {props.pointerEvents ? (
        <Text numberOfLines={1} label={placeholder} style={[text, { color: colors.contentSecondary }]} />
      ) : (
        <PlainInput
          role="searchbox"
          aria-label={placeholder}
          value={stateInputSearch?.value}
          onChangeText={change}
          placeholder={placeholder}
          autoFocus={props.autoFocus}
          autoCorrect={false}
          autoCapitalize="none"
          onFocus={() => setIsFocused?.(true)}
          onBlur={() => setIsFocused?.(false)}
          style={text}
        />
      )}
      {props.showClearButton && (
        <IconButton
          icon="IconFillXmarkCircle"
          label={strings('spoken.clear')}
          size={20}
          color={colors.iconSecondary}
          onPress={() => change('')}
        />
      )}
    </View>
  )
}
