import { View } from 'react-native'
import { AppRoute } from '@/config/routes'
import { setShowImportAccountTooltip } from '@/data/ui/slice'
import { useAppDispatch, useAppSelector } from '@/data/useAppSelector'
import { isShowQuickImportSelector } from '@/data/wallet/selectors'
import { setShowQuickImportAccount } from '@/data/wallet/slice'
import { strings } from '@/i18n/strings'
import { Button } from '@/ui/press/Button'
import { navigate } from '@/ui/navigation'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useClasses } from '@/ui/theme/theme'

/** Tells users with a new wallet that they can import their own. It is gone once they have done so, or skipped it. */
export function QuickImport() {
  const tw = useClasses()
  const dispatch = useAppDispatch()
  if (!useAppSelector(isShowQuickImportSelector)) return null
  const skip = () => {
    dispatch(setShowQuickImportAccount(false))
    dispatch(setShowImportAccountTooltip(true))
  }
  return (
    <View style={[tw('rounded-xl border border-criticalPrimary bg-card'), { padding: 15 }]}>
      <Text role="heading" type={TextType.BodyLargeBold} label={strings('account.quick_import_wallet_title')} />
      <Text
        type={TextType.BodySmall}
        label={strings('account.quick_import_wallet_desc')}
        twClassName="mt-1 mb-3 text-secondary"
      />
      <View style={tw('flex-row gap-3')}>
        <Button
          size="small"
          title={strings('account.import_now')}
          onPress={() => navigate(AppRoute.ADD_ACCOUNT, {})}
          twView="flex-1"
        />
        <Button size="small" tone="quiet" title={strings('account.skip')} onPress={skip} twView="flex-1" />
      </View>
    </View>
  )
}
