import { ScrollView } from 'react-native'
import { chainListSelector } from '@/data/general/selectors'
import { getGlobalConfig } from '@/data/general/requests'
import { useAppSelector } from '@/data/useAppSelector'
import { strings } from '@/i18n/strings'
import { useRequest } from '@/store/useRequest'
import { Button } from '@/ui/Button'
import { Text } from '@/ui/Text'

/** The chains that the back end knows. What was known at the last start is there at once. */
export function Chains() {
  const chains = useAppSelector(chainListSelector)
  const { failed, ask } = useRequest(getGlobalConfig)

  return (
    <ScrollView contentContainerStyle={{ padding: 16, gap: 12 }}>
      {chains.map(({ chain_id, name }) => (
        <Text key={chain_id}>{name}</Text>
      ))}
      {failed && <Text>{strings('label.something_went_wrong')}</Text>}
      {failed && <Button title={strings('offline_mode.try_again')} onPress={ask} />}
    </ScrollView>
  )
}
