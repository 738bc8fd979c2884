import { View } from 'react-native'
import { Icon } from '@/ui/icons/Icon'
import { useClasses } from '@/ui/theme/theme'

type Props = {
  /** 0 to 5. */
  ratingNumber: number
  size?: number
  spaceBetween?: number
  twView?: string
}

export function RatingStars({ ratingNumber, size = 20, spaceBetween = 4, twView }: Props) {
  const tw = useClasses()
  const star = (index: number) => {
    if (index + 1 <= ratingNumber) return 'IconFillStar'
    return index < ratingNumber ? 'IconLineHalfStar' : 'IconLineStar'
  }
  return (
    <View role="img" aria-label={`${ratingNumber} / 5`} style={tw(`flex-row items-center ${twView ?? ''}`)}>
      {[0, 1, 2, 3, 4].map((index) => (
        <Icon key={index} name={star(index)} size={size} style={{ marginRight: spaceBetween }} />
      ))}
    </View>
  )
}
