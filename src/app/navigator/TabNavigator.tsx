import {
  createNavigatorFactory,
  type NavigationProp,
  type ParamListBase,
  type TabNavigationState,
  TabRouter,
  useNavigationBuilder,
} from '@react-navigation/native'
import { type ComponentType, type ReactNode, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { beneath } from '@/ui/sheets/useTurn'

export type TabBarProps = { state: TabNavigationState<ParamListBase>; navigation: NavigationProp<ParamListBase> }
type Props = { children: ReactNode; tabBar: ComponentType<TabBarProps> }

/** Tabs that are drawn when they are first opened, and keep their place from then on. Back leads to the first one. */
function Tabs({ children, tabBar: TabBar }: Props) {
  const { state, descriptors, navigation, render } = useNavigationBuilder(TabRouter, { children, backBehavior: 'firstRoute' })
  const focused = state.routes[state.index]!.key
  const [opened, setOpened] = useState([focused])
  if (!opened.includes(focused)) setOpened([...opened, focused])

  return render(
    <View style={styles.whole}>
      <View style={styles.whole}>
        {state.routes.map(({ key }) => {
          const isAway = key !== focused
          return (
            opened.includes(key) && (
              <View key={key} style={[StyleSheet.absoluteFill, isAway && styles.away]} {...beneath(isAway)}>
                {descriptors[key]!.render()}
              </View>
            )
          )
        })}
      </View>
      <TabBar state={state} navigation={navigation as unknown as NavigationProp<ParamListBase>} />
    </View>,
  )
}

const styles = StyleSheet.create({ whole: { flex: 1 }, away: { display: 'none' } })

export const createTabNavigator = createNavigatorFactory(Tabs)
