import { strings } from '@/i18n/strings'
import { device } from '@/platform/device'
import { Text } from '@/ui/Text'
import { TextType } from '@/ui/TextType'

/** Which version this is. */
export function AppVersion({ twText = 'text-secondary' }: { twText?: string }) {
  const { version, buildNumber } = device
  return (
    <Text
      type={TextType.BodyMedium}
      label={strings('setting.version', { version, buildNumber })}
      twClassName={`my-4 text-center ${twText}`}
    />
  )
}
