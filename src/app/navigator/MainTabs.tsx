import { CommonActions } from '@react-navigation/native'
import { memo } from 'react'
import type { AppRoute } from '@/config/routes'
import { tabs } from './pages'
import { TabBar } from './TabBar'
import { createTabNavigator, type TabBarProps } from './TabNavigator'

const Tab = createTabNavigator()

type Props = {
  badges: Partial<Record<AppRoute, string>>
  /** Says whether a tab may open: some show what only the owner may see. */
  mayOpen: (tab: AppRoute) => Promise<boolean>
}

/** The five tabs. Drawn afresh only when a badge changes. */
export const MainTabs = memo(function MainTabs({ badges, mayOpen }: Props) {
  const bar = ({ state, navigation }: TabBarProps) => {
    const open = async (name: string) => {
      if (state.routes[state.index]?.name === name) return
      if (await mayOpen(name as AppRoute)) navigation.dispatch({ ...CommonActions.navigate(name), target: state.key })
    }
    return <TabBar state={state} badges={badges} onPress={(name) => void open(name)} />
  }
  return (
    <Tab.Navigator tabBar={bar}>
      {Object.entries(tabs).map(([name, component]) => (
        <Tab.Screen key={name} name={name} component={component} />
      ))}
    </Tab.Navigator>
  )
})
