import { View } from 'react-native'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { AppColors } from '@/ui/theme/palette'
import { bitmaps } from './bitmaps'
import { glyphs } from './glyphs'
import { Icon, type IconName } from './Icon'

const names = [...Object.keys(glyphs), ...Object.keys(bitmaps)] as IconName[]
/** White icons, which need a coloured background. */
const white: IconName[] = [
  'IconArrowUp',
  'IconFillCamera',
  'IconPlayButton',
  'IconDarkImportWallet',
  'IconLineVTR',
  'LogoVantorel',
]

export const Samples = () => (
  <View style={{ flexDirection: 'row', flexWrap: 'wrap', rowGap: 4 }}>
    {names.map((name) => (
      <View key={name} style={{ width: '50%', flexDirection: 'row', alignItems: 'center', gap: 4 }}>
        <View
          style={{ padding: 4, borderRadius: 8, backgroundColor: white.includes(name) ? AppColors.accentPrimary : undefined }}
        >
          <Icon name={name} size={24} />
        </View>
        <Text type={TextType.BodyXSmall} label={name} style={{ flex: 1, minWidth: 0 }} />
      </View>
    ))}
  </View>
)
