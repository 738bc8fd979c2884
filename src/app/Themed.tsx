import type { ReactNode } from 'react'
import { View } from 'react-native'
import { useAppSelector } from '@/data/useAppSelector'
import { ThemedStatusBar } from '@/ui/pages/FocusAwareStatusBar'
import { ThemeProvider, useClasses } from '@/ui/theme/theme'

/** Renders the app in the theme that the user has chosen. */
export const Themed = ({ children }: { children: ReactNode }) => (
  <ThemeProvider {...useAppSelector((state) => state.theme)}>
    <Background>{children}</Background>
  </ThemeProvider>
)

/** Renders the app in the phone's theme, for when the user's choice could not be read. */
export const ThemedAsPhone = ({ children }: { children: ReactNode }) => (
  <ThemeProvider isSystem>
    <Background>{children}</Background>
  </ThemeProvider>
)

/** Sets the colours of the page and the status bar, so that the system's own never show through. */
function Background({ children }: { children: ReactNode }) {
  const tw = useClasses()
  return (
    <View style={tw('flex-1 bg-page')}>
      <ThemedStatusBar />
      {children}
    </View>
  )
}
