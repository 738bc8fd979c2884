import { View } from 'react-native'
import { Icon } from '@/ui/icons/Icon'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { AppColors } from '@/ui/theme/palette'
import { useAppColor } from '@/ui/theme/theme'

/** Gold, silver and bronze. */
const medals = [AppColors.polygon1, AppColors.polygon2, AppColors.polygon3]

/** A rank, starting at 1. */
export function RankingWithNumber({ number }: { number: number }) {
  const { bgSecondary } = useAppColor()
  return (
    <View style={{ width: 24, height: 24, alignItems: 'center', justifyContent: 'center' }}>
      <Icon name="IconPolygon" color={medals[number - 1] ?? bgSecondary} style={{ position: 'absolute' }} />
      <Text type={TextType.BodySmallBold} label={String(number)} />
    </View>
  )
}
