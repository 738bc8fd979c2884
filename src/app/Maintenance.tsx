import { useEffect } from 'react'
import { View } from 'react-native'
import { SOCIAL_MEDIAS } from '@/config/community'
import { strings } from '@/i18n/strings'
import { links } from '@/platform/links'
import { splash } from '@/platform/splash'
import { DashedDivider } from '@/ui/cards/Divider'
import { Icon } from '@/ui/icons/Icon'
import { Image } from '@/ui/pictures/Image'
import { PageNotice } from '@/ui/pages/PageNotice'
import { IconImages } from '@/ui/pictures/IconImages'
import { Images } from '@/ui/pictures/Images'
import { Text } from '@/ui/text/Text'
import { useClasses } from '@/ui/theme/theme'
import { Touchable } from '@/ui/press/Touchable'

/** Shown in place of the whole app while the back end is under maintenance. */
export function Maintenance() {
  const tw = useClasses()
  useEffect(() => splash.hide(), []) // If the app starts with this page, nothing else hides the splash screen.
  return (
    <PageNotice
      picture={
        <>
          <Icon name="IconLogoVantorelPlatform" />
          <Image source={Images.imgMaintenanceSymbol} style={{ width: 160, height: 160, marginTop: 24 }} />
        </>
      }
      title={strings('maintenance.title')}
      text={strings('maintenance.description')}
    >
      <View style={tw('my-6 w-full')}>
        <DashedDivider />
      </View>
      <Text label={strings('maintenance.find_more')} />
      <View style={tw('mt-4 flex-row gap-6')}>
        {SOCIAL_MEDIAS.map(({ name, icon, link }) => (
          <Touchable key={name} aria-label={name} onPress={() => links.open(link)}>
            <Image source={IconImages[icon]} twStyle="w-12 h-12" />
          </Touchable>
        ))}
      </View>
    </PageNotice>
  )
}
