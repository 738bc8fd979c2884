import { View } from 'react-native'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useAppColor } from './theme'

/** The colours of the current theme by purpose. */
export function Samples() {
  const colors = useAppColor()
  const roles = Object.entries(colors).filter(([role]) => role !== 'imgBgScreen')
  return (
    <View style={{ flexDirection: 'row', flexWrap: 'wrap', rowGap: 8 }}>
      {roles.map(([role, colour]) => (
        <View key={role} style={{ width: '50%', flexDirection: 'row', alignItems: 'center', gap: 8 }}>
          <View
            style={{
              width: 32,
              height: 32,
              borderRadius: 8,
              borderWidth: 1,
              borderColor: colors.linePrimary,
              backgroundColor: colour,
            }}
          />
          <Text type={TextType.BodySmall}>{role}</Text>
        </View>
      ))}
    </View>
  )
}
