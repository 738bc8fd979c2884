import { useIsFocused } from '@react-navigation/native'
import { StatusBar, type StatusBarProps } from 'react-native'
import { useScheme } from './theme/theme'

/** The bar with the time, readable on the page of the current theme. The app has one beneath all screens. */
export function ThemedStatusBar(props: StatusBarProps) {
  const barStyle = useScheme() === 'dark' ? 'light-content' : 'dark-content'
  return <StatusBar barStyle={barStyle} {...props} />
}

/** The same for one screen. Of all that have one, the screen in front decides. */
export const FocusAwareStatusBar = (props: StatusBarProps) => (useIsFocused() ? <ThemedStatusBar {...props} /> : null)
