import { useIsFocused } from '@react-navigation/native'
import { StatusBar, type StatusBarProps } from 'react-native'
import { useScheme } from './theme/theme'

/** The bar with the time, readable on the page of the current theme. Of all screens that have one, the one in front decides. */
export function FocusAwareStatusBar(props: StatusBarProps) {
  const barStyle = useScheme() === 'dark' ? 'light-content' : 'dark-content'
  return useIsFocused() ? <StatusBar barStyle={barStyle} {...props} /> : null
}
