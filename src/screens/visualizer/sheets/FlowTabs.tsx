import { type ReactNode, useState } from 'react'
import { ScrollView, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { chainGlobalObjectSelector } from '@/data/general/selectors'
import { useAppSelector } from '@/data/useAppSelector'
import { strings } from '@/i18n/strings'
import { DashedDivider } from '@/ui/cards/Divider'
import { GlobalTokenImage } from '@/ui/pictures/GlobalTokenImage'
import { KeptPage } from '@/ui/pages/KeptPage'
import { Tabs } from '@/ui/pages/Tabs'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useClasses, useScreen } from '@/ui/theme/theme'
import { Touchable } from '@/ui/press/Touchable'
import { useGraphPage } from '@/screens/visualizer/graphPage'
import { Amount } from './Amount'
import { DotsSheet } from './DotsSheet'
import { ALL, type Flow, type ListedTransfer, type Subject, useFlow } from './flow'
import { FlowChart } from './FlowChart'
import { TokenChoice } from './TokenChoice'
import { Transfers } from './Transfers'

type Props = {
  subject: Subject
  tokens: string[]
  /** The balances of an address, by symbol and chain id. */
  balances?: Record<string, Record<string, number>>
  transfersOf: (token: string) => ListedTransfer[]
}

/** The transfers of an address, or between two addresses, as an overview and as a list. */
export function FlowTabs({ subject, tokens, balances, transfersOf }: Props) {
  const { height } = useScreen()
  const [tab, setTab] = useState<'overview' | 'transfers'>('overview')
  const [chosen, setToken] = useState<string>()
  const [listed, setListed] = useState(ALL)
  const token = chosen !== undefined && tokens.includes(chosen) ? chosen : (tokens[0] ?? '')
  return (
    <>
      <Tabs
        isQuiet
        tabs={{ overview: strings('visualizer.overview'), transfers: strings('visualizer.token_transfers') }}
        selected={tab}
        onSelect={setTab}
      />
      <View style={{ height: 0.55 * height, flexShrink: 1 }}>
        <KeptPage isInFront={tab === 'overview'}>
          <Overview subject={subject} tokens={tokens} token={token} onSelect={setToken} balances={balances?.[token]} />
        </KeptPage>
        {tab === 'transfers' && <Transfers tokens={tokens} token={listed} onSelect={setListed} transfers={transfersOf(listed)} />}
      </View>
    </>
  )
}

type OverviewProps = Pick<Props, 'subject' | 'tokens'> & {
  token: string
  onSelect: (token: string) => void
  balances?: Record<string, number>
}

function Overview({ subject, tokens, token, onSelect, balances }: OverviewProps) {
  const tw = useClasses()
  const { bottom } = useSafeAreaInsets()
  const [isOpen, setOpen] = useState(false)
  const flow = useFlow(subject, token)
  return (
    <>
      <ScrollView contentContainerStyle={{ paddingBottom: 16 + bottom }}>
        <TokenChoice tokens={tokens} selected={token} onSelect={onSelect} />
        <View style={tw('px-4')}>
          <Balance token={token} balances={balances} />
          <InAndOut token={token} flow={flow} />
          <View style={tw('flex-row items-center justify-between pt-3 pb-2')}>
            <Text type={TextType.BodyLargeBold} label={strings('visualizer.in_out_flow')} />
            <Touchable onPress={() => setOpen(true)}>
              <Text type={TextType.BodyMediumBold} label={strings('visualizer.open')} twClassName="text-accentPrimary" />
            </Touchable>
          </View>
          <FlowChart isSmall flow={flow} style={{ height: 180 }} />
        </View>
      </ScrollView>
      <DotsSheet
        visible={isOpen}
        onClose={() => setOpen(false)}
        title={strings('visualizer.in_out_flow')}
        tokens={tokens}
        token={token}
        onSelect={onSelect}
        flow={flow}
      />
    </>
  )
}

function Balance({ token, balances = {} }: { token: string; balances?: Record<string, number> }) {
  const price = useGraphPage((state) => state.graph?.token_infos[token]?.price) ?? 0
  const [chainId, ...others] = Object.keys(balances).filter((id) => balances[id])
  const chain = useAppSelector((state) => chainGlobalObjectSelector(state)[Number(chainId)])
  const amount = Object.values(balances).reduce((sum, part) => sum + part, 0)
  if (!amount) return null
  return (
    <>
      <Amount
        title={strings('visualizer.current_balance')}
        tone="quiet"
        aside={chain && !others.length && <Chain logo={chain.logo_url} name={chain.name} />}
        amount={amount}
        token={token}
        usd={amount * price}
      />
      <DashedDivider />
    </>
  )
}
const Chain = ({ logo, name }: { logo: string; name: string }): ReactNode => (
  <View style={{ flexDirection: 'row', alignItems: 'center', gap: 4 }}>
    <GlobalTokenImage uri={logo} size={16} />
    <Text type={TextType.BodySmall} label={name} />
  </View>
)

function InAndOut({ token, flow: { info } }: { token: string; flow: Flow }) {
  const total = info?.totalInOut
  return (
    <>
      <Amount title={strings('visualizer.in_flow')} tone="in" token={token} amount={total?.inflow} usd={total?.inflow_usd} />
      <DashedDivider />
      <Amount title={strings('visualizer.out_flow')} tone="out" token={token} amount={total?.outflow} usd={total?.outflow_usd} />
      <DashedDivider />
    </>
  )
}
