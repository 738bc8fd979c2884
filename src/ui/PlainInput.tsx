import { Platform, TextInput as NativeInput, type TextInputProps } from 'react-native'
import { enlarged, largestText } from './Text'
import { AppColors } from './theme/palette'
import { useAppColor, useScreen } from './theme/theme'

// The border of the field around it shows where the cursor is. Browsers give an input a width of its own.
const bare: object | undefined = Platform.select({
  web: { minWidth: 0, outlineStyle: 'none', textOverflow: 'ellipsis', caretColor: AppColors.accentPrimary },
})

/** Where text is typed, without a frame: for the fields of the kit. */
export function PlainInput({ style, ...props }: TextInputProps) {
  const colors = useAppColor()
  const screen = useScreen()
  return (
    <NativeInput
      placeholderTextColor={colors.contentSecondary}
      selectionColor={AppColors.accentPrimary}
      maxFontSizeMultiplier={largestText}
      {...props}
      style={enlarged([bare, style], screen)}
    />
  )
}
