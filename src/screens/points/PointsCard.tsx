import type { ReactNode } from 'react'
import { View } from 'react-native'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useClasses } from '@/ui/theme/theme'
import { VtrPoint } from '@/ui/cards/VtrPoint'

type Props = {
  title: string
  /** Undefined while it loads, null when it could not be loaded. */
  points?: number | null
  iconSize: number
  /** Buttons beside the points. */
  children: ReactNode
}

/** A card with a number of points. */
export function PointsCard({ title, points, iconSize, children }: Props) {
  const tw = useClasses()
  return (
    <View style={tw('p-4 flex-row items-center gap-3 rounded-xl bg-card')}>
      <View style={tw('flex-1 gap-1')}>
        <Text type={TextType.BodyMedium} label={title} twClassName="text-secondary" />
        <VtrPoint numberOfPoint={points} pointTextStyle={TextType.DisplayMedium} iconSize={iconSize} style={tw('gap-2 h-9')} />
      </View>
      {children}
    </View>
  )
}
