import type { StyleProp, ViewStyle } from 'react-native'
import { strings } from '@/i18n/strings'
import { Chart } from '@/screens/charts/Chart'
import { type Flow, isHidden } from './flow'

type Props = {
  flow: Flow
  /** Hides the amounts beside the dots. */
  isSmall?: boolean
  style: StyleProp<ViewStyle>
}

/** Incoming and outgoing transfers, as dots on the line of the token's price. */
export function FlowChart({ flow: { stats, info, settings }, isSmall, style }: Props) {
  const data = info && {
    stats,
    transactions: info.transactions ?? [],
    isShowDotLabel: isSmall ? (0 as const) : settings.isShowDotLabel,
    hiddenDots: (info.transactions ?? []).filter((dot) => isHidden(dot, settings)).map(({ id }) => id),
    isShowDotLine: isSmall ? (0 as const) : (1 as const),
  }
  return <Chart page="transfers" label={strings('visualizer.in_out_flow')} data={data} style={style} />
}
