import type { ReactNode } from 'react'
import { type ImageRequireSource, ScrollView, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { type NameIn, strings } from '@/i18n/strings'
import { Icon } from '@/ui/icons/Icon'
import { Image } from '@/ui/pictures/Image'
import { Images } from '@/ui/pictures/Images'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useClasses } from '@/ui/theme/theme'
import { TitledPage } from '@/ui/pages/TitledPage'

/** Announces the airdrop program, which has not started yet. */
export function AirdropScreen() {
  const tw = useClasses()
  const { bottom } = useSafeAreaInsets()
  const text = (name: NameIn<'airdrop_program'>) => strings(`airdrop_program.${name}`)
  return (
    <TitledPage title={text('title')}>
      <ScrollView
        tabIndex={0} // Lets the arrow keys scroll the text, which contains nothing that can be focused.
        showsVerticalScrollIndicator={false}
        contentContainerStyle={[tw('px-4 pt-6 items-center gap-3'), { paddingBottom: 16 + bottom }]}
      >
        <Image source={Images.imgTextComingSoon} label={strings('general.coming_soon')} style={{ width: 280, height: 56 }} />
        <Text role="heading" type={TextType.DisplaySmall} twClassName="text-center" label={text('title')} />
        <Text type={TextType.BodyMedium} twClassName="mb-3 text-center" label={text('desc')} />
        <Item picture={<Picture source={Images.imgAirdropPackage} />} title={text('title')} text={text('airdrop_program_desc')} />
        <Item picture={<Icon name="IconRocket" size={96} />} title={text('stay_updated')} text={text('stay_updated_desc')} />
        <Item picture={<Picture source={Images.imgEligibility} />} title={text('eligibility')} text={text('eligibility_desc')} />
        <Item picture={<Picture source={Images.imgScamPrevention} />} title={text('scam_prev')} text={text('scam_prev_desc')} />
      </ScrollView>
    </TitledPage>
  )
}

const Picture = ({ source }: { source: ImageRequireSource }) => <Image source={source} twStyle="w-24 h-24" />

type Props = { picture: ReactNode; title: string; text: string }

function Item({ picture, title, text }: Props) {
  const tw = useClasses()
  return (
    <View style={tw('w-full p-4 items-center rounded-xl bg-card')}>
      {picture}
      <Text role="heading" type={TextType.BodyXLargeBold} twClassName="mt-3 mb-1 text-center" label={title} />
      <Text type={TextType.BodyMedium} twClassName="text-center" label={text} />
    </View>
  )
}
