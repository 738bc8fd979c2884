import { line } from 'd3-shape'
import { Path, Svg } from 'react-native-svg'

type Props = { data: readonly { value: number }[]; width: number; height: number; color: string }

/** A bare line over equal steps. Its lower edge is 0, its upper edge the largest value. */
export function LineChart({ data, width, height, color }: Props) {
  const largest = Math.max(...data.map(({ value }) => value), 0) || 1
  const step = width / Math.max(1, data.length - 1)
  const stroke = 2
  const path = line<{ value: number }>(
    (_, place) => place * step,
    ({ value }) => height - stroke / 2 - (value / largest) * (height - stroke),
  )(data)
  return (
    <Svg aria-hidden width={width} height={height}>
      {path && <Path d={path} fill="none" stroke={color} strokeWidth={stroke} strokeLinejoin="round" />}
    </Svg>
  )
}
