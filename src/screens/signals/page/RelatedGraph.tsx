import { View } from 'react-native'
import { AppRoute } from '@/config/routes'
import type { SignalGraph } from '@/data/signals/records'
import { formatCustomDate } from '@/i18n/dates'
import { strings } from '@/i18n/strings'
import { Image } from '@/ui/Image'
import { navigate } from '@/ui/navigation'
import { Images } from '@/ui/pictures/Images'
import { Text } from '@/ui/Text'
import { TextType } from '@/ui/TextType'
import { useClasses } from '@/ui/theme/theme'
import { Touchable } from '@/ui/Touchable'

/** The fund-flow graph that was drawn for a signal. */
export function RelatedGraph({ graph }: { graph?: SignalGraph }) {
  const tw = useClasses()
  if (!graph?.graph_id) return null
  const { graph_id, graph_thumbnail_url, title, sync_time } = graph
  return (
    <View style={{ gap: 12 }}>
      <Text role="heading" type={TextType.BodyLargeBold} label={strings('token_page.related_visualizers')} />
      <Touchable
        onPress={() => navigate(AppRoute.VISUALIZER, { id: graph_id })}
        style={tw('rounded-xl overflow-hidden bg-bgSecondary dark:bg-bgDarkSecondary')}
      >
        <Image
          {...(graph_thumbnail_url ? { uri: graph_thumbnail_url } : { source: Images.imgDefaultGraph })}
          style={{ width: '100%', height: 201 }}
        />
        <View style={[tw('p-4'), { gap: 4 }]}>
          {title ? <Text type={TextType.BodyMediumBold} label={title} numberOfLines={2} /> : null}
          {sync_time ? (
            <Text
              type={TextType.BodySmall}
              label={`${strings('visualizer.latest_updated')}: ${formatCustomDate(sync_time, 'd MMM, yyyy')}`}
              twClassName="text-contentSecondary dark:text-contentDarkSecondary"
            />
          ) : null}
        </View>
      </Touchable>
    </View>
  )
}
