import { memo } from 'react'
import { tabs } from './pages'
import { TabBar } from './TabBar'
import { createTabNavigator } from './TabNavigator'

const Tab = createTabNavigator()

/** The five tabs. Not drawn again when the page around them is. */
export const MainTabs = memo(function MainTabs() {
  return (
    <Tab.Navigator tabBar={TabBar}>
      {Object.entries(tabs).map(([name, component]) => (
        <Tab.Screen key={name} name={name} component={component} />
      ))}
    </Tab.Navigator>
  )
})
