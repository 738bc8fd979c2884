import { useState } from 'react'
import { ScrollView, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { accountIdsSelector, selectedAccountIdSelector } from '@/data/engine/selectors'
import { useAppSelector } from '@/data/useAppSelector'
import { strings } from '@/i18n/strings'
import { Button } from '@/ui/press/Button'
import { askInSheet, type Question } from '@/ui/sheets/askInSheet'
import { Sheet } from '@/ui/sheets/Sheet'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useClasses } from '@/ui/theme/theme'
import { AccountRow } from './AccountRow'
import { RemovalSheet } from './RemovalSheet'

export type AccountChoice = { what: 'add' } | { what: 'select' | 'remove' | 'backUp'; accountId: string }

/** All accounts of the wallet. The user can select one, remove one or add one. */
export function AccountsSheet({ answer }: Question<AccountChoice | undefined>) {
  const tw = useClasses()
  const { bottom } = useSafeAreaInsets()
  const ids = useAppSelector(accountIdsSelector)
  const selected = useAppSelector(selectedAccountIdSelector)
  const [isEditing, setIsEditing] = useState(false)

  const askRemoval = async (accountId: string) => {
    const what = await askInSheet(RemovalSheet, { accountId })
    if (what) answer({ what, accountId })
  }
  return (
    <Sheet title={strings('wallet.my_account')} style={{ padding: 0, paddingBottom: 0 }}>
      <ScrollView role={isEditing ? 'list' : 'radiogroup'} style={tw('shrink')} contentContainerStyle={tw('p-4 gap-3')}>
        <Text
          type={TextType.BodyMedium}
          twClassName="text-secondary"
          label={strings('wallet.each_of_your_wallet_address_corresponds_to_an_tavrin_account')}
        />
        {ids.map((accountId) => (
          <AccountRow
            key={accountId}
            accountId={accountId}
            isSelected={accountId === selected}
            onPress={() => answer(accountId === selected ? undefined : { what: 'select', accountId })}
            onRemove={isEditing ? () => void askRemoval(accountId) : undefined}
          />
        ))}
      </ScrollView>
      <View style={[tw('px-4 pt-3 gap-3 border-t border-line'), { paddingBottom: 12 + bottom }]}>
        {ids.length > 1 && (
          <Button
            tone="soft"
            title={strings(isEditing ? 'general.cancel' : 'wallet.edit')}
            onPress={() => setIsEditing(!isEditing)}
          />
        )}
        <Button title={strings('wallet.create_or_import_wallet')} onPress={() => answer({ what: 'add' })} />
      </View>
    </Sheet>
  )
}
