import { useIsFocused } from '@react-navigation/native'
import { useEffect, useId, useSyncExternalStore } from 'react'
import { Platform, StatusBar, type StatusBarStyle } from 'react-native'
import { Observable } from '@/lib/observable'
import { useScheme } from '@/ui/theme/theme'

type Props = { barStyle?: StatusBarStyle }
type Bars = ReadonlyMap<string, StatusBarStyle>

/** The styles of all mounted status bars on iOS. The last one counts, as on other platforms. */
const bars = new Observable<{ all: Bars }>({ all: new Map() })
const change = (to: (all: Map<string, StatusBarStyle>) => void) => {
  const all = new Map(bars.value.all)
  to(all)
  bars.update({ all })
}

/** Makes the phone's status bar readable in the current theme. The app renders one of these beneath all screens. */
export function ThemedStatusBar(props: Props) {
  const themed = useScheme() === 'dark' ? 'light-content' : 'dark-content'
  const barStyle = props.barStyle ?? themed
  const id = useId()
  useEffect(() => {
    if (Platform.OS === 'ios') change((all) => all.set(id, barStyle))
  }, [id, barStyle])
  useEffect(() => (Platform.OS === 'ios' ? () => change((all) => all.delete(id)) : undefined), [id])
  return <StatusBar barStyle={barStyle} />
}

/** For a page whose header has a colour of its own. It applies only while the page is in front. */
export const FocusAwareStatusBar = (props: Props) => (useIsFocused() ? <ThemedStatusBar {...props} /> : null)

const listen = (listener: () => void) => bars.subscribe(listener)
const last = () => Array.from(bars.value.all.values()).at(-1)

/**
 * The status bar style for the navigator's `screenOptions`. Without it, iOS would follow the phone's theme and not the app's.
 * Undefined on other platforms, where `StatusBar` is enough.
 */
export function usePageBar() {
  const barStyle = useSyncExternalStore(listen, last)
  return barStyle && (barStyle === 'light-content' ? 'light' : 'dark')
}
