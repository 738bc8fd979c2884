import { ScrollView } from 'react-native'
import { SOCIAL_MEDIAS } from '@/config/community'
import { strings } from '@/i18n/strings'
import { links } from '@/platform/links'
import { Image } from '@/ui/pictures/Image'
import { IconImages } from '@/ui/pictures/IconImages'
import { SettingsCard } from '@/ui/cards/SettingsCard'
import { SettingsRow } from '@/ui/cards/SettingsRow'
import { useClasses } from '@/ui/theme/theme'
import { TitledPage } from '@/ui/pages/TitledPage'

/** Links to the communities in which users get help. */
export function Help() {
  const tw = useClasses()
  return (
    <TitledPage title={strings('setting.help_and_support')}>
      <ScrollView contentContainerStyle={tw('p-4')}>
        <SettingsCard>
          {SOCIAL_MEDIAS.map(({ name, icon, link }) => (
            <SettingsRow
              key={name}
              icon={<Image source={IconImages[icon]} twStyle="w-6 h-6" />}
              title={name}
              onPress={() => links.open(link)}
            />
          ))}
        </SettingsCard>
      </ScrollView>
    </TitledPage>
  )
}
