import { NavigationContext, StackActions } from '@react-navigation/native'
import { useContext } from 'react'
import { AppRoute } from '@/config/routes'

/** Goes one screen back; to the main screen where there is none, as after a link from outside. */
export function useGoBack() {
  const navigation = useContext(NavigationContext)
  return () => {
    if (navigation?.canGoBack()) navigation.goBack()
    else navigation?.dispatch(StackActions.replace(AppRoute.MAIN))
  }
}
