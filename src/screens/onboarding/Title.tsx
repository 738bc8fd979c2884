import type { StyleProp, TextStyle } from 'react-native'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'

/** Always on one line: a title that is too long gets smaller. */
export const Title = ({ label, style }: { label: string; style?: StyleProp<TextStyle> }) => (
  <Text type={TextType.DisplaySmall} label={label} numberOfLines={1} adjustsFontSizeToFit style={[{ maxWidth: '100%' }, style]} />
)
