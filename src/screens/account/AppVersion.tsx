import { strings } from '@/i18n/strings'
import { device } from '@/platform/device'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'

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
