import { useIsFocused, useNavigation, useRoute } from '@react-navigation/native'
import { useEffect } from 'react'
import { askInSheet } from '@/ui/sheets/askInSheet'
import { AccountSettings } from './AccountSettings'

/** For tabs whose link may ask for the settings of the account. It is heard once, each time it is followed. */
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
