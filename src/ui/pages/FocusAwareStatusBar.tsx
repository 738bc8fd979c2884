import { useIsFocused } from '@react-navigation/native'
import { useEffect, useId, useSyncExternalStore } from 'react'
import { Platform, StatusBar, type StatusBarStyle } from 'react-native'
import { Observable } from '@/lib/observable'
import { useScheme } from '@/ui/theme/theme'

type Props = { barStyle?: StatusBarStyle }
type Bars = ReadonlyMap<string, StatusBarStyle>

/** All bars of an iPhone. As elsewhere, the last one counts. */
const bars = new Observable<{ all: Bars }>({ all: new Map() })
const change = (to: (all: Map<string, StatusBarStyle>) => void) => {
  const all = new Map(bars.value.all)
  to(all)
  bars.update({ all })
}

/** The bar with the time, readable on the page of the current theme. The app has one beneath all screens. */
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

/** For a page whose head has a colour of its own: only while it is in front. */
export const FocusAwareStatusBar = (props: Props) => (useIsFocused() ? <ThemedStatusBar {...props} /> : null)

const listen = (listener: () => void) => bars.subscribe(listener)
const last = () => Array.from(bars.value.all.values()).at(-1)

/** An iPhone asks the page of the stack that is in front, and would else follow its own theme. Elsewhere there is none. */
export function usePageBar() {
  const barStyle = useSyncExternalStore(listen, last)
  return barStyle && (barStyle === 'light-content' ? 'light' : 'dark')
}
