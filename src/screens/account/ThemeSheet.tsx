import { changeTheme } from '@/data/theme/slice'
import { useAppDispatch, useAppSelector } from '@/data/useAppSelector'
import { strings } from '@/i18n/strings'
import { OptionItem } from '@/ui/forms/OptionItem'
import type { Question } from '@/ui/sheets/askInSheet'
import { DropDownModal } from '@/ui/sheets/DropDownModal'

const themes = ['system', 'light', 'dark'] as const
const nameOf = (theme: (typeof themes)[number]) => strings(`setting.theme_options.${theme === 'system' ? 'automatic' : theme}`)
const icons = { system: undefined, light: 'IconFillSun', dark: 'IconFillMoon' } as const

const useChosen = () => useAppSelector(({ theme }) => (theme.isSystem ? 'system' : (theme.theme ?? 'system')))
export const useThemeName = () => nameOf(useChosen())

/** Lets the user choose the light theme, the dark one, or the phone's own setting. */
export function ThemeSheet({ answer }: Question<void>) {
  const dispatch = useAppDispatch()
  const chosen = useChosen()
  return (
    <DropDownModal
      title={strings('setting.theme')}
      look="cards"
      items={themes}
      isSelected={(theme) => theme === chosen}
      renderItem={(theme, isSelected, onPress) => (
        <OptionItem key={theme} icon={icons[theme]} title={nameOf(theme)} isSelected={isSelected} onPress={onPress} />
      )}
      onPress={(theme) => {
        dispatch(changeTheme(theme))
        answer()
      }}
    />
  )
}
