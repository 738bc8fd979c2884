import { Fragment } from 'react'
import type { ExchangeOverviewInfo } from '@/data/graph/records'
import { formatPercent } from '@/i18n/numbers'
import { strings } from '@/i18n/strings'
import { Chip } from '@/ui/cards/Chip'
import { DashedDivider } from '@/ui/cards/Divider'
import { Sheet } from '@/ui/sheets/Sheet'
import { Amount } from './Amount'

type Props = {
  visible: boolean
  onClose: () => void
  token: string
  info: Partial<ExchangeOverviewInfo> | undefined
  isPnl?: boolean
}

/** The total incoming and outgoing amounts of a token. With `isPnl`, also the profit and loss. */
export function Totals({ visible, onClose, token, info, isPnl }: Props) {
  const { totalInOut: total, pnl } = info ?? {}
  const flows = [
    {
      tone: 'in',
      name: isPnl ? 'purchase' : 'in_flow',
      amount: total?.inflow,
      usd: total?.inflow_usd,
      averagePrice: total?.inflowAvgPrice,
    },
    {
      tone: 'out',
      name: isPnl ? 'sell' : 'out_flow',
      amount: total?.outflow,
      usd: total?.outflow_usd,
      averagePrice: total?.outflowAvgPrice,
    },
  ] as const
  return (
    <Sheet
      visible={visible}
      onClose={onClose}
      title={strings(isPnl ? 'visualizer.pnl' : 'visualizer.inout_flow')}
      style={{ paddingTop: 0 }}
    >
      {flows.map(({ name, ...flow }, index) => (
        <Fragment key={name}>
          {index > 0 && <DashedDivider />}
          <Amount title={strings(`visualizer.${name}`)} token={token} {...flow} />
        </Fragment>
      ))}
      {isPnl && pnl?.realizedPnLUsd ? <Earned kind="realized" usd={pnl.realizedPnLUsd} percent={pnl.realizedROI} /> : null}
      {isPnl && pnl?.unrealizedPnLUsd ? (
        <Earned kind="unrealized" usd={pnl.unrealizedPnLUsd} percent={pnl.unrealizedROI} />
      ) : null}
    </Sheet>
  )
}

function Earned({ kind, usd, percent }: { kind: 'realized' | 'unrealized'; usd: number; percent: number | null }) {
  const isLoss = usd < 0
  return (
    <>
      <DashedDivider />
      <Amount title={strings(`visualizer.${kind}_${isLoss ? 'loss' : 'gain'}`)} tone={isLoss ? 'out' : 'in'} amount={usd}>
        <Chip
          shape="change"
          tone={isLoss ? 'negative' : 'positive'}
          label={percent === null ? '--' : formatPercent(percent, 3)}
        />
      </Amount>
    </>
  )
}
