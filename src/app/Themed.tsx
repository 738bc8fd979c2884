import type { ReactNode } from 'react'
import { View } from 'react-native'
import { useAppSelector } from '@/data/useAppSelector'
import { ThemeProvider, useClasses } from '@/ui/theme/theme'

/** Draws the app in the theme that the user has chosen. */
export const Themed = ({ children }: { children: ReactNode }) => (
  <ThemeProvider {...useAppSelector((state) => state.theme)}>
    <Ground>{children}</Ground>
  </ThemeProvider>
)

/** The colour of the page, so that the system's own never shows through. */
function Ground({ children }: { children: ReactNode }) {
  const tw = useClasses()
  return <View style={tw('flex-1 bg-bgTertiary dark:bg-bgDarkTertiary')}>{children}</View>
}
