import { View } from 'react-native'
import { Article, EArticleType } from './Article'

const picture = `data:image/svg+xml,${encodeURIComponent(
  '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 8 8"><path fill="#3D6DFC" d="M0 0h8v8H0z"/><path fill="#6F8AF5" d="M0 8l3-4 2 2 3-4v6z"/></svg>',
)}`
const article = { title: 'What smart money bought before the upgrade', square_banner_url: picture, banner_url: picture }

export const Samples = () => (
  <View style={{ flexDirection: 'row', gap: 12 }}>
    <Article article={{ ...article, article_type: EArticleType.TEXT }} onPress={() => {}} />
    <Article article={{ ...article, article_type: EArticleType.VIDEO }} onPress={() => {}} />
  </View>
)
