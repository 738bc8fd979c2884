import { View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { chainGlobalObjectSelector } from '@/data/general/selectors'
import { useAppSelector } from '@/data/useAppSelector'
import { strings } from '@/i18n/strings'
import { Chip } from '@/ui/cards/Chip'
import { DashedDivider } from '@/ui/cards/Divider'
import { EmptyView } from '@/ui/pages/EmptyView'
import { GlobalTokenImage } from '@/ui/pictures/GlobalTokenImage'
import { List } from '@/ui/lists/List'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useClasses } from '@/ui/theme/theme'
import { useGraphView } from '@/screens/visualizer/graphPage'
import type { ListedTransfer } from './flow'
import { TokenChoice } from './TokenChoice'
import { TransferRow } from './TransferRow'

const Line = () => <DashedDivider style={{ width: 'auto', marginHorizontal: 16 }} />

/** A virtualized list, because transfers are not paged: there can be thousands at once. */
export function TransferList({ transfers }: { transfers: ListedTransfer[] }) {
  const { bottom } = useSafeAreaInsets()
  return (
    <List
      data={transfers}
      // The key is a number, because a transaction can contain the same transfer twice. It counts from the end, because new
      // transfers come first.
      keyExtractor={(_, index) => String(transfers.length - index)}
      renderItem={({ item }) => <TransferRow transfer={item} />}
      ItemSeparatorComponent={Line}
      ListEmptyComponent={<EmptyView message={strings('token_page.empty')} />}
      contentContainerStyle={{ paddingBottom: 16 + bottom }}
    />
  )
}

type Props = { tokens: string[]; token: string; onSelect: (token: string) => void; transfers: ListedTransfer[] }

/** The transfers of one token, or of all tokens. */
export function Transfers({ tokens, token, onSelect, transfers }: Props) {
  const tw = useClasses()
  const chainId = useGraphView()?.chain ?? ''
  const chain = useAppSelector((state) => chainGlobalObjectSelector(state)[Number(chainId)])
  return (
    <>
      <TokenChoice hasAll tokens={tokens} selected={token} onSelect={onSelect} />
      <View style={tw('px-4 pb-2 flex-row items-center justify-between')}>
        <Text type={TextType.BodyMediumBold} label={`${transfers.length} ${strings('visualizer.transactions')}`} />
        <Chip
          label={chainId ? (chain?.name ?? '') : strings('visualizer.all_chains')}
          before={<GlobalTokenImage uri={chain?.logo_url} size={14} />}
        />
      </View>
      <TransferList transfers={transfers} />
    </>
  )
}
