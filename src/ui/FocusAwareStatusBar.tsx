import { useIsFocused } from '@react-navigation/native'
import { StatusBar, type StatusBarProps } from 'react-native'
import { useScheme } from './theme/theme'

/** The bar with the time, readable on the page of the current theme. The app has one beneath all screens. */
export function ThemedStatusBar(props: StatusBarProps) {
  const barStyle = useScheme() === 'dark' ? 'light-content' : 'dark-content'
  return <StatusBar barStyle={barStyle} {...props} />
}

/** For a page whose head has a colour of its own: only while it is in front. */
export const FocusAwareStatusBar = (props: StatusBarProps) => (useIsFocused() ? <ThemedStatusBar {...props} /> : null)
