import { memo, type ReactElement } from 'react'
import { ErrorBoundary } from '@/ui/ErrorBoundary'
import { PageFailure } from '@/app/PageFailure'
import { tabs } from './pages'
import { TabBar } from './TabBar'
import { createTabNavigator } from './TabNavigator'

const Tab = createTabNavigator()
const layout = ({ children }: { children: ReactElement }) => <ErrorBoundary instead={PageFailure}>{children}</ErrorBoundary>

/** The five tabs. Not drawn again when the page around them is. */
export const MainTabs = memo(function MainTabs() {
  return (
    <Tab.Navigator tabBar={TabBar}>
      {Object.entries(tabs).map(([name, getComponent]) => (
        <Tab.Screen key={name} name={name} getComponent={getComponent} layout={layout} />
      ))}
    </Tab.Navigator>
  )
})
