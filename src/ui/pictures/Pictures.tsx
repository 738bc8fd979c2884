import { Image, type ImageRequireSource, View } from 'react-native'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { AppColors } from '@/ui/theme/palette'

/** For the gallery: shows pictures at their real size, and pictures of whole pages smaller. */
export const Pictures = ({ of }: { of: Record<string, ImageRequireSource> }) => (
  <View style={{ flexDirection: 'row', flexWrap: 'wrap', alignItems: 'flex-end', gap: 16 }}>
    {Object.entries(of).map(([name, source]) => (
      <View key={name} style={{ gap: 4, maxWidth: '100%' }}>
        <Image
          source={source}
          resizeMode="contain"
          // The white logo needs a coloured background.
          style={[
            { maxWidth: '100%', maxHeight: 260 },
            name === 'imgVantorelLogo' && { backgroundColor: AppColors.accentPrimary },
          ]}
        />
        <Text type={TextType.BodyXSmall} label={name} />
      </View>
    ))}
  </View>
)
