import { MainTabs } from './navigator/MainTabs'

/** The first page of all: five tabs. */
export function MainScreen() {
  return <MainTabs badges={{}} mayOpen={async () => true} />
}
