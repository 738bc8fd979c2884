import type { ReactNode } from 'react'
import { View } from 'react-native'
import { useAppSelector } from '@/data/useAppSelector'
import { ThemedStatusBar } from '@/ui/pages/FocusAwareStatusBar'
import { ThemeProvider, useClasses } from '@/ui/theme/theme'

/** Draws the app in the theme that the user has chosen. */
export const Themed = ({ children }: { children: ReactNode }) => (
  <ThemeProvider {...useAppSelector((state) => state.theme)}>
    <Ground>{children}</Ground>
  </ThemeProvider>
)

/** The same in that of the phone, where the user's choice could not be read. */
export const ThemedAsPhone = ({ children }: { children: ReactNode }) => (
  <ThemeProvider isSystem>
    <Ground>{children}</Ground>
  </ThemeProvider>
)

/** The colours of the page and of the clock above it, so that the system's own never show through. */
function Ground({ children }: { children: ReactNode }) {
  const tw = useClasses()
  return (
    <View style={tw('flex-1 bg-page')}>
      <ThemedStatusBar />
      {children}
    </View>
  )
}
