import { View } from 'react-native'
import { Icon } from '@/ui/icons/Icon'
import { Image } from '@/ui/pictures/Image'
import { Text } from './Text'
import { TextType } from './TextType'
import { useClasses, useScreen } from '@/ui/theme/theme'
import { Touchable } from '@/ui/press/Touchable'

export const EArticleTag = { NONE: 0, HOT: 1 } as const
export const EArticleType = { TEXT: 1, VIDEO: 2 } as const

type Props = {
  article: {
    article_type: number
    title: string
    square_banner_url: string
    banner_url: string
  }
  onPress: () => void
}

/** A card for a row of two, with 12 points between them and 16 at the edges of the screen. */
export function Article({ article, onPress }: Props) {
  const tw = useClasses()
  const width = (useScreen().width - 2 * 16 - 12) / 2
  const side = width - 2 * 4
  return (
    <Touchable aria-label={article.title} onPress={onPress} style={[tw('rounded-md bg-quiet'), { width }]}>
      <View style={tw('m-1 items-center justify-center')}>
        <Image
          isTrusted
          isSmallImage
          uri={article.square_banner_url}
          fallbackUri={article.banner_url}
          twStyle="rounded"
          style={{ width: side, height: side }}
        />
        {article.article_type === EArticleType.VIDEO && <Icon name="IconPlayButton" size={48} style={{ position: 'absolute' }} />}
      </View>
      <View style={tw('pt-1 px-3 pb-2')}>
        <Text label={article.title} type={TextType.BodySmall} numberOfLines={3} />
      </View>
    </Touchable>
  )
}
