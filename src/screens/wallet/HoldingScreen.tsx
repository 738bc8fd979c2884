import { useRoute } from '@react-navigation/native'
import { View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { AppRoute, type RouteParams } from '@/config/routes'
import { selectedChainIdSelector } from '@/data/engine/selectors'
import { listedTokenOf } from '@/data/general/selectors'
import { getMonitorTokens } from '@/data/tokens/requests'
import { useAppSelector } from '@/data/useAppSelector'
import { formatNumberWithCommas } from '@/i18n/numbers'
import { strings } from '@/i18n/strings'
import { toLowerCaseEquals } from '@/lib/address'
import { useSelectedNetwork } from '@/screens/wallet/useNetwork'
import { HighlightedToken } from '@/screens/tokens/HighlightedToken'
import { useAnswer } from '@/store/useRequest'
import { Button } from '@/ui/press/Button'
import { DashedDivider, Divider } from '@/ui/cards/Divider'
import { GlobalTokenImage } from '@/ui/pictures/GlobalTokenImage'
import { HeaderView } from '@/ui/pages/HeaderView'
import { navigate } from '@/ui/navigation'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useClasses } from '@/ui/theme/theme'
import { activitiesSelector } from './activity/activities'
import { ActivityList } from './activity/ActivityList'
import { AddressLine } from './AddressLine'
import { formatDollars, type Holding, holdingsSelector } from './holdings'
import { TransferTiles, useCanTransfer } from './TransferTiles'
import { Network } from './Network'
import { useSend } from './useSend'

const FEW_ACTIVITIES = 5

/** The chain's coin or one of its tokens: the user's balance and transactions. */
export function HoldingScreen() {
  const tw = useClasses()
  const { top } = useSafeAreaInsets()
  const { address } = (useRoute().params ?? {}) as NonNullable<RouteParams['TOKEN_DETAIL']>
  const holding = useAppSelector((state) =>
    holdingsSelector(state).find((each) => (address ? toLowerCaseEquals(each.address, address) : each.isNativeToken)),
  )
  const activities = useAppSelector((state) => activitiesSelector(state, address))
  const seeAll = () => navigate(AppRoute.ACTIVITY_HISTORY, { contractAddress: address })
  return (
    <View style={[tw('flex-1 bg-card'), { paddingTop: top }]}>
      <HeaderView title={holding?.symbol} titleType={TextType.HeadingLarge} />
      <ActivityList
        activities={activities}
        empty={{ icon: 'IconEmptyTransaction', message: strings('wallet.no_transaction') }}
        header={holding && <About holding={holding} />}
        footer={
          activities.length > FEW_ACTIVITIES ? (
            <Button title={strings('wallet.see_all')} tone="text" size="small" onPress={seeAll} style={tw('mt-3')} />
          ) : undefined
        }
      />
    </View>
  )
}

function About({ holding }: { holding: Holding }) {
  const tw = useClasses()
  const network = useSelectedNetwork()
  const { record: market = [] } = useAnswer(getMonitorTokens)
  // Takes a token's symbol from the back end's list, because any token can copy the symbol of another.
  const listed = useAppSelector((state) => listedTokenOf(state, selectedChainIdSelector(state), holding.address))
  const listedSymbol = holding.isNativeToken ? holding.symbol : listed?.symbol
  const token = market.find(({ symbol }) => symbol === listedSymbol)
  return (
    <View style={tw('gap-3 pb-3')}>
      <Amount holding={holding} />
      <View style={tw('h-10 px-3 flex-row items-center gap-3 rounded-lg bg-card')}>
        <Network network={network} logoSize={24} style={{ flex: 1 }} />
        <DashedDivider type="VERTICAL" style={tw('h-6')} />
        <AddressLine />
      </View>
      {token && <HighlightedToken isWhole token={token} />}
      <Text role="heading" type={TextType.BodyLargeBold} label={strings('token_detail.activities')} twClassName="mt-3" />
    </View>
  )
}

function Amount({ holding }: { holding: Holding }) {
  const tw = useClasses()
  const canMove = useCanTransfer()
  const send = useSend()
  const { image, symbol, balance, worth, isNativeToken } = holding
  return (
    <View style={tw('p-4 items-center gap-2 rounded-xl bg-card')}>
      <GlobalTokenImage uri={image} size={48} />
      <Text type={TextType.DisplaySmall} label={formatNumberWithCommas(balance ?? '--')} numberOfLines={1} adjustsFontSizeToFit>
        <Text type={TextType.DisplaySmallNormal} label={`  ${symbol}`} twClassName="text-secondary" />
      </Text>
      <Text type={TextType.BodyMedium} label={formatDollars(worth)} twClassName="text-secondary" />
      {canMove && (
        <>
          <Divider marginY={8} />
          <View style={tw('w-full flex-row justify-center')}>
            <TransferTiles onSend={() => send(isNativeToken ? undefined : holding)} />
          </View>
        </>
      )}
    </View>
  )
}
