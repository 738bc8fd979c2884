import { line } from 'd3-shape'
import { Path, Svg } from 'react-native-svg'

type Props = { data: readonly { value: number }[]; width: number; height: number; color: string }

/** A line without axes, with equal steps between the values. The lower edge is 0, the upper edge the largest value. */
export function LineChart({ data, width, height, color }: Props) {
  const largest = Math.max(...data.map(({ value }) => value), 0) || 1
  const step = width / Math.max(1, data.length - 1)
  const stroke = 2
  const path = line<{ value: number }>(
    (_, index) => index * step,
    ({ value }) => height - stroke / 2 - (value / largest) * (height - stroke),
  )(data)
  return (
    <Svg aria-hidden width={width} height={height}>
      {path && <Path d={path} fill="none" stroke={color} strokeWidth={stroke} strokeLinejoin="round" />}
    </Svg>
  )
}
