import { type ReactNode, useState } from 'react'
import { Platform, type StyleProp, type TextInputProps, type TextStyle, View, type ViewStyle } from 'react-native'
import { editBound } from '@/i18n/editAmount'
import { formatNumberWithCommas } from '@/i18n/numbers'
import { strings } from '@/i18n/strings'
import { IconButton } from '@/ui/press/IconButton'
import { PlainInput } from './PlainInput'
import { useClearSecret } from './useClearSecret'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useClasses } from '@/ui/theme/theme'

/** The state of one field. The form checks the value and sets the error; an empty error means that there is none. */
export type InputState = { value: string; error?: string | null }

type Props = Pick<
  TextInputProps,
  'aria-label' | 'autoCapitalize' | 'autoFocus' | 'onBlur' | 'placeholder' | 'selectTextOnFocus'
> & {
  stateInput: InputState
  /** Called at every edit, which also clears the error. */
  setStateInput: (state: InputState) => void
  /**
   * `secret` hides the text and clears it after a while. `number` is for a limit that the user sets, such as the lowest amount
   * for an alert (see `editBound`). `code` is for addresses and codes, and removes all spaces.
   */
  type?: 'normal' | 'secret' | 'number' | 'email' | 'code'
  label?: string
  labelTextType?: string
  editable?: boolean
  multiLine?: boolean
  /** Shown before the text, such as the picture of a label. */
  before?: ReactNode
  /** Shown after the text: icon buttons or a spinner. They replace the button that reveals a secret. */
  icons?: ReactNode
  /** Style of the frame. */
  style?: StyleProp<ViewStyle>
  textInputStyle?: StyleProp<TextStyle>
}

const keyboards = { normal: 'default', secret: 'default', number: 'numeric', email: 'email-address', code: 'default' } as const
/** The spaces to remove from the typed text, for each type: those at the start, or all. */
const unwantedSpaces = { normal: /^\s+/, secret: /^\s+/, email: /^\s+/, code: /\s/g }

export function TextInput({ stateInput, setStateInput, type = 'normal', label, icons, ...props }: Props) {
  const tw = useClasses()
  const [isHidden, setIsHidden] = useState(type === 'secret')
  const [isFocused, setIsFocused] = useState(false)
  useClearSecret(type === 'secret' ? stateInput.value : '', () => {
    setStateInput({ value: '' })
    setIsHidden(true)
  })
  const border = stateInput.error ? 'border-negativePrimary' : isFocused ? 'border-accentPrimary' : 'border-line'
  const change = (text: string) => {
    const value = type === 'number' ? editBound(text, stateInput.value) : text.replace(unwantedSpaces[type], '')
    setStateInput({ value, error: '' })
  }

  return (
    <View style={tw('w-full')}>
      {label ? <Text label={label} type={TextType.BodyMedium} twClassName={`mb-2 ${props.labelTextType ?? ''}`} /> : null}
      <View
        style={[
          tw(`flex-row gap-2.5 px-4 border rounded-lg ${border} ${props.multiLine ? 'h-24 py-3' : 'h-12 items-center'}`),
          props.style,
        ]}
      >
        {props.before}
        <PlainInput
          aria-label={label || props['aria-label'] || props.placeholder}
          value={type === 'number' ? formatNumberWithCommas(stateInput.value) : stateInput.value}
          onChangeText={change}
          editable={props.editable ?? true}
          multiline={props.multiLine}
          placeholder={props.placeholder}
          autoFocus={props.autoFocus}
          selectTextOnFocus={props.selectTextOnFocus}
          autoCapitalize={props.autoCapitalize ?? 'none'}
          keyboardType={keyboards[type]}
          // Keyboards that correct words also learn them, and could reveal a recovery phrase later.
          autoCorrect={type === 'normal'}
          autoComplete={type === 'secret' ? 'off' : undefined} // Otherwise Android offers to save hidden text as a password.
          secureTextEntry={isHidden}
          onFocus={() => setIsFocused(true)}
          onBlur={(event) => {
            setIsFocused(false)
            props.onBlur?.(event)
          }}
          style={[
            tw('text-contentDarkInversePrimary dark:text-contentInversePrimary flex-1 text-base font-inter my-0 py-0'),
            tw(Platform.OS === 'android' ? 'mt-[0.125rem]' : 'leading-5'),
            props.textInputStyle,
            { textAlignVertical: props.multiLine ? 'top' : 'center' },
          ]}
        />
        {type === 'secret' && !icons && (
          <IconButton
            icon={isHidden ? 'IconEyeOutline' : 'IconEyeFill'}
            label={strings(isHidden ? 'spoken.show' : 'spoken.hide')}
            onPress={() => setIsHidden(!isHidden)}
            size={22}
          />
        )}
        {icons}
      </View>
      {stateInput.error ? (
        <Text role="alert" label={stateInput.error} type={TextType.BodySmall} twClassName="mt-1 text-negativePrimary" />
      ) : null}
    </View>
  )
}
