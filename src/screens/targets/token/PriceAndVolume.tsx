import type { TokenConfig } from '@/data/general/records'
import { getCexVolume, getDexVolume, getTokenPriceChart } from '@/data/tokens/requests'
import { strings } from '@/i18n/strings'
import { Chart } from '@/screens/charts/Chart'
import { TabScroll } from '@/screens/targets/page/TabList'
import { useAnswer } from '@/store/useRequest'
import { ChartCard, flowRanges, priceRanges } from './ChartCard'
import { MarketCard } from './MarketCard'

type Asked = { token: string; days: number }

/** After a failed request the chart is empty. It must not go on showing another token or other days. */
const nothing = { price_data: [], volume_data: [] }
const size = { height: 224 }

/** The market data of a token, and its flows to and from exchanges. */
export function PriceAndVolume({ symbol, token }: { symbol: string; token: TokenConfig }) {
  return (
    <TabScroll>
      <MarketCard token={token} />
      <ChartCard
        title={strings('token_page.token_price_and_volume')}
        ranges={priceRanges}
        legend={['price', 'volume']}
        chartOf={(days) => <Prices token={symbol} days={days} />}
      />
      {token.has_cex_chart && (
        <ChartCard
          title={strings('token_page.cex_volume_title')}
          ranges={flowRanges}
          first={2}
          legend={['price', 'inflow', 'outflow']}
          chartOf={(days) => <CexFlow token={symbol} days={days} />}
        />
      )}
      {token.has_dex_chart && (
        <ChartCard
          title={strings('token_page.dex_volume_title')}
          ranges={flowRanges}
          first={2}
          legend={['price', 'inflow', 'outflow']}
          chartOf={(days) => <DexFlow token={symbol} days={days} />}
        />
      )}
    </TabScroll>
  )
}

function Prices(asked: Asked) {
  const { record, failed } = useAnswer(getTokenPriceChart, asked)
  const label = strings('token_page.token_price_and_volume')
  return <Chart page="priceAndVolume" label={label} data={record ?? (failed ? nothing : undefined)} style={size} />
}
function CexFlow(asked: Asked) {
  const { record, failed } = useAnswer(getCexVolume, asked)
  const label = strings('token_page.cex_volume_title')
  return <Chart page="netFlow" label={label} data={record ?? (failed ? nothing : undefined)} style={size} />
}
function DexFlow(asked: Asked) {
  const { record, failed } = useAnswer(getDexVolume, asked)
  const label = strings('token_page.dex_volume_title')
  return <Chart page="netFlow" label={label} data={record ?? (failed ? nothing : undefined)} style={size} />
}
