import { View } from 'react-native'
import { strings } from '@/i18n/strings'
import type { Biometry } from '@/platform/keychain.types'
import { DuoButton } from '@/ui/press/DuoButton'
import { Icon } from '@/ui/icons/Icon'
import type { Question } from '@/ui/sheets/askInSheet'
import { Sheet } from '@/ui/sheets/Sheet'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useAppColor, useClasses } from '@/ui/theme/theme'

type Props = Question<boolean> & { biometry: Biometry }

/** Offers to unlock the wallet by face or fingerprint from now on. */
export function BiometricsSheet({ biometry, answer }: Props) {
  const tw = useClasses()
  const { accentPrimary } = useAppColor()
  return (
    <Sheet>
      <View style={tw('items-center pt-4 pb-6')}>
        <Icon name={biometry === 'face_id' ? 'IconFaceId' : 'IconTouchId'} size={64} color={accentPrimary} />
        <Text
          role="heading"
          type={TextType.HeadingXLarge}
          label={strings('create_passcode.unlock_biometrics', { biometrics: strings(`biometry_type.${biometry}`) })}
          twClassName="mt-4 text-center"
        />
        <Text
          type={TextType.BodyMedium}
          label={strings('create_passcode.unlock_biometrics_content')}
          twClassName="mt-1 text-center text-secondary"
        />
      </View>
      <DuoButton
        cancelTitle={strings('general.no')}
        onCancel={() => answer(false)}
        confirmTitle={strings('general.yes')}
        onConfirm={() => answer(true)}
      />
    </Sheet>
  )
}
