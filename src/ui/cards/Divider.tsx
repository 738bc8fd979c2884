import { type ColorValue, type DimensionValue, type StyleProp, View, type ViewStyle } from 'react-native'
import { Line, Svg } from 'react-native-svg'
import { useAppColor } from '@/ui/theme/theme'

type DividerType = 'HORIZONTAL' | 'VERTICAL'

type Props = {
  type?: DividerType
  width?: DimensionValue
  height?: DimensionValue
  marginX?: number
  marginY?: number
  color?: ColorValue
}

export function Divider({ type, width, height, marginX = 0, marginY = 0, color }: Props) {
  const { linePrimary } = useAppColor()
  const isVertical = type === 'VERTICAL'
  return (
    <View
      style={{
        width: width ?? (isVertical ? 1 : '100%'),
        height: height ?? (isVertical ? '100%' : 1),
        marginHorizontal: marginX,
        marginVertical: marginY,
        backgroundColor: color ?? linePrimary,
      }}
    />
  )
}

/** An SVG, since a dashed border looks different on each platform. */
export function DashedDivider({
  type,
  thickness = 1,
  color,
  style,
}: {
  type?: DividerType
  thickness?: number
  color?: ColorValue
  style?: StyleProp<ViewStyle>
}) {
  const { linePrimary } = useAppColor()
  const isVertical = type === 'VERTICAL'
  const middle = thickness / 2
  return (
    <View style={[isVertical ? { width: thickness, height: '100%' } : { width: '100%', height: thickness }, style]}>
      <Svg aria-hidden width="100%" height="100%">
        <Line
          x1={isVertical ? middle : 0}
          y1={isVertical ? 0 : middle}
          x2={isVertical ? middle : '100%'}
          y2={isVertical ? '100%' : middle}
          stroke={color ?? linePrimary}
          strokeWidth={thickness}
          strokeDasharray={[4, 4]}
        />
      </Svg>
    </View>
  )
}
