import encodeQR from 'qr'
import { Path, Svg } from 'react-native-svg'
import { AppColors } from '@/ui/theme/palette'

export function QrCode({ text, size }: { text: string; size: number }) {
  const rows = encodeQR(text, 'raw', { border: 3 })
  const squares = rows.flatMap((row, y) => row.flatMap((isDark, x) => (isDark ? `M${x} ${y}h1v1h-1z` : [])))
  return (
    <Svg aria-hidden width={size} height={size} viewBox={`0 0 ${rows.length} ${rows.length}`}>
      <Path d={squares.join('')} fill={AppColors.contentPrimary} />
    </Svg>
  )
}
