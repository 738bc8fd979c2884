import { Platform, TextInput as NativeInput, type TextInputProps } from 'react-native'
import { enlarged, largestText } from '@/ui/text/Text'
import { AppColors } from '@/ui/theme/palette'
import { useAppColor, useScreen } from '@/ui/theme/theme'

// The border of the field around it shows where the cursor is. Browsers give an input a width of its own.
const bare: object | undefined = Platform.select({
  web: { minWidth: 0, outlineStyle: 'none', textOverflow: 'ellipsis', caretColor: AppColors.accentPrimary },
})

/** A browser puts the cursor behind a text that is not quite the typed one. Phones leave it where it was, and so does this. */
function keepCursor({ target }: { target: unknown }) {
  const field = target as HTMLInputElement
  const { value: typed, selectionEnd } = field
  if (selectionEnd === null) return // Fields for e-mail addresses have none.
  queueMicrotask(() => {
    const place = field.value.length - (typed.length - selectionEnd)
    if (field.value !== typed) field.setSelectionRange(place, place)
  })
}
const asOnPhones = Platform.select<object>({ web: { onChange: keepCursor } })

/** Where text is typed, without a frame: for the fields of the kit. */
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
