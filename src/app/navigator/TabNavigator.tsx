import { createNavigatorFactory, TabRouter, useNavigationBuilder } from '@react-navigation/native'
import { type ComponentType, type ReactNode, startTransition, useEffect, useState, useSyncExternalStore } from 'react'
import { StyleSheet, View } from 'react-native'
import { KeptPage } from '@/ui/pages/KeptPage'
import { whenIdle } from '@/ui/pages/RenderWhenIdle'
import { pressed } from '@/ui/navigation'

export type TabBarProps = { tabs: string[]; inFront: string }
type Props = { children: ReactNode; tabBar: ComponentType<TabBarProps> }

/** A tab navigator whose tabs stay mounted. "Back" leads to the first one. */
function Tabs({ children, tabBar }: Props) {
  const { state, descriptors, render } = useNavigationBuilder(TabRouter, { children, backBehavior: 'firstRoute' })
  const pages = state.routes.map(({ key, name }) => ({ name, page: descriptors[key]!.render() }))
  return render(<Pages pages={pages} focused={state.routes[state.index]!.name} tabBar={tabBar} />)
}

type PagesProps = Pick<Props, 'tabBar'> & { pages: { name: string; page: ReactNode }[]; focused: string }

/** Tabs that the user has not opened yet are rendered one after another while the phone is idle, so that they open at once. */
function Pages({ pages, focused, tabBar: TabBar }: PagesProps) {
  const inFront = useSyncExternalStore(listen, () => pressed.value.tab) ?? focused
  const [rendered, setRendered] = useState([inFront])
  if (!rendered.includes(inFront)) setRendered([...rendered, inFront])

  const next = pages.find(({ name }) => !rendered.includes(name))?.name
  useEffect(() => (next ? whenIdle(() => startTransition(() => setRendered((all) => [...all, next]))) : undefined), [next])

  return (
    <View style={styles.whole}>
      <View style={styles.whole}>
        {pages.map(
          ({ name, page }) =>
            rendered.includes(name) && (
              <KeptPage key={name} isInFront={name === inFront}>
                {page}
              </KeptPage>
            ),
        )}
      </View>
      <TabBar tabs={pages.map(({ name }) => name)} inFront={inFront} />
    </View>
  )
}

const listen = (listener: () => void) => pressed.subscribe(listener)
const styles = StyleSheet.create({ whole: { flex: 1 } })

export const createTabNavigator = createNavigatorFactory(Tabs)
