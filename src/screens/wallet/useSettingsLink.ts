import { useIsFocused, useNavigation, useRoute } from '@react-navigation/native'
import { useEffect } from 'react'
import { askInSheet } from '@/ui/sheets/askInSheet'
import { AccountSettings } from './AccountSettings'

/**
 * Opens the account settings when a link to this tab asks for them. Removes the parameter, so that they open only once for each
 * press on the link.
 */
export function useSettingsLink() {
  const navigation = useNavigation<{ setParams: (params: object) => void }>()
  const isFocused = useIsFocused()
  const { section } = (useRoute().params ?? {}) as { section?: string }
  useEffect(() => {
    if (!isFocused || !section) return
    navigation.setParams({ section: undefined })
    if (section === 'account_setting') void askInSheet(AccountSettings)
  }, [isFocused, section, navigation])
}
