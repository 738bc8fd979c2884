import { Platform, TextInput as NativeInput, type TextInputProps } from 'react-native'
import { enlarged, largestText } from '@/ui/text/Text'
import { AppColors } from '@/ui/theme/palette'
import { useAppColor, useScreen } from '@/ui/theme/theme'

// Removes what browsers add to an input: an outline for the focus, which the frame around the input shows already, and a minimum
// width, which may be too wide for a row.
const bare: object | undefined = Platform.select({
  web: { minWidth: 0, outlineStyle: 'none', textOverflow: 'ellipsis', caretColor: AppColors.accentPrimary },
})

/** When the app changes the text that was typed, a browser moves the cursor to the end. This restores it, as phones do. */
function keepCursor({ target }: { target: unknown }) {
  const field = target as HTMLInputElement
  const { value: typed, selectionEnd } = field
  if (selectionEnd === null) return // Browsers do not tell where the cursor is in an e-mail field.
  queueMicrotask(() => {
    const cursor = field.value.length - (typed.length - selectionEnd)
    if (field.value !== typed) field.setSelectionRange(cursor, cursor)
  })
}
const asOnPhones = Platform.select<object>({ web: { onChange: keepCursor } })

/** A text input without a frame. `TextInput` and `SearchBar` are built on it. */
export function PlainInput({ style, ...props }: TextInputProps) {
  const colors = useAppColor()
  const screen = useScreen()
  return (
    <NativeInput
      placeholderTextColor={colors.contentSecondary}
      selectionColor={AppColors.accentPrimary}
      maxFontSizeMultiplier={largestText}
      {...asOnPhones}
      {...props}
      style={enlarged([bare, style], screen)}
    />
  )
}
