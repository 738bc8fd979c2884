import type { ReactNode } from 'react'
import { View } from 'react-native'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'

/** Facts of one kind under a small heading; they wrap over as many lines as they need. */
export const Section = ({ title, children }: { title: string; children: ReactNode }) => (
  <View style={{ gap: 8 }}>
    <Text type={TextType.BodySmall} label={title} twClassName="text-secondary" />
    <View style={{ flexDirection: 'row', flexWrap: 'wrap', gap: 8 }}>{children}</View>
  </View>
)
