import {
  createNavigatorFactory,
  type ParamListBase,
  type TabNavigationState,
  TabRouter,
  useNavigationBuilder,
} from '@react-navigation/native'
import { type ComponentType, type ReactNode, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { KeptPage } from '@/ui/KeptPage'

export type TabBarProps = { state: TabNavigationState<ParamListBase> }
type Props = { children: ReactNode; tabBar: ComponentType<TabBarProps> }

/** Tabs that are drawn when they are first opened, and keep their place from then on. Back leads to the first one. */
function Tabs({ children, tabBar: TabBar }: Props) {
  const { state, descriptors, render } = useNavigationBuilder(TabRouter, { children, backBehavior: 'firstRoute' })
  const focused = state.routes[state.index]!.key
  const [opened, setOpened] = useState([focused])
  if (!opened.includes(focused)) setOpened([...opened, focused])

  return render(
    <View style={styles.whole}>
      <View style={styles.whole}>
        {state.routes.map(
          ({ key }) =>
            opened.includes(key) && (
              <KeptPage key={key} isInFront={key === focused}>
                {descriptors[key]!.render()}
              </KeptPage>
            ),
        )}
      </View>
      <TabBar state={state} />
    </View>,
  )
}

const styles = StyleSheet.create({ whole: { flex: 1 } })

export const createTabNavigator = createNavigatorFactory(Tabs)
