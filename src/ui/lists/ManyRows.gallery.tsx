import { memo, useState } from 'react'
import { View } from 'react-native'
import { GlobalTokenImage } from '@/ui/pictures/GlobalTokenImage'
import { IconButton } from '@/ui/press/IconButton'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useClasses } from '@/ui/theme/theme'
import { ResetPerRecord } from './ResetPerRecord'
import { PagedList } from './PagedList'

const tokens = ['ETH', 'UNI', 'AAVE', 'LINK', 'USDC', 'USDT', 'DAI', 'WBTC', 'no logo']
const signals = Array.from({ length: 1000 }, (_, row) => ({
  id: String(row + 1),
  isInflow: row % 3 > 0,
  title: `Three funds moved ${(row + 1) * 18} ${tokens[row % 8]} ${row % 3 ? 'off exchanges before the upgrade' : 'to exchanges'}`,
  tokens: Array.from({ length: 2 + (row % 3) }, (_unused, index) => tokens[(row + index) % 9]!),
}))
type Signal = (typeof signals)[number]

const nothing = () => undefined
const asks = { ask: nothing, refresh: nothing, more: nothing, renew: nothing, setAway: nothing }
const settled = { loading: false, refreshing: false, failed: undefined, ...asks }

/** A list of 1,000 cards. */
export function Samples() {
  const tw = useClasses()
  return (
    <View style={[tw('bg-page'), { height: 600, marginHorizontal: -16 }]}>
      <PagedList
        testID="cards"
        data={signals}
        request={settled}
        keyOf={({ id }) => id}
        isWhole
        between="room"
        empty=""
        renderItem={(signal) => <SignalCard signal={signal} />}
      />
    </View>
  )
}

const SignalCard = memo(function SignalCard({ signal: { id, isInflow, title, tokens: moved } }: { signal: Signal }) {
  const tw = useClasses()
  const badge = isInflow
    ? { name: 'INFLOW', frame: 'bg-positiveSecondary', text: 'text-positivePrimary' }
    : { name: 'OUTFLOW', frame: 'bg-negativeSecondary', text: 'text-negativePrimary' }
  return (
    <View style={tw('mx-4 p-4 rounded-xl bg-card')}>
      <View style={tw('flex-row items-center gap-1')}>
        {moved.map((token) => (
          <GlobalTokenImage key={token} size={32} uri={`/_logos/tokens/${token}.png`} />
        ))}
        <View style={tw('grow items-end')}>
          <Text type={TextType.BodyMedium} twClassName="text-teal" label={`${id} minutes`} />
          <Text type={TextType.BodySmall} label="Auto generation" />
        </View>
        <ResetPerRecord>
          <Star id={id} />
        </ResetPerRecord>
      </View>
      <View style={[tw(`mt-3 px-2 py-0.5 rounded-full ${badge.frame}`), { alignSelf: 'flex-start' }]}>
        <Text type={TextType.BodySmallBold} twClassName={badge.text} label={badge.name} />
      </View>
      <Text type={TextType.HeadingXLarge} twClassName="my-2" numberOfLines={2} label={title} />
      <Text type={TextType.BodyMedium} numberOfLines={2}>
        The transfers went to fresh addresses within forty minutes. The last time the same group did this, the price rose.
      </Text>
    </View>
  )
})

function Star({ id }: { id: string }) {
  const [isOn, setIsOn] = useState(false)
  return (
    <IconButton
      icon={isOn ? 'IconFillStar' : 'IconLineStar'}
      size={20}
      label={isOn ? `Forget ${id}` : `Keep ${id}`}
      onPress={() => setIsOn(!isOn)}
      style={{ marginLeft: 12 }}
    />
  )
}
