import { View } from 'react-native'
import { strings } from '@/i18n/strings'
import { Icon } from '@/ui/icons/Icon'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useAppColor, useClasses } from '@/ui/theme/theme'

const circle = 28

/** The two steps of a backup: write the phrase down, then verify it. */
export function StepNumberBar({ step }: { step: 1 | 2 }) {
  const tw = useClasses()
  const { accentPrimary, linePrimary } = useAppColor()
  const line = { left: '25%', right: '25%', top: circle / 2 - 1, height: 2, marginHorizontal: circle / 2 + 8 } as const
  return (
    <View style={tw('flex-row')}>
      <View style={[tw('absolute'), line, { backgroundColor: step === 1 ? linePrimary : accentPrimary }]} />
      <Step number={1} at={step} label={strings('create_wallet.step_bar.create_password')} />
      <Step number={2} at={step} label={strings('create_wallet.step_bar.verify_secure')} />
    </View>
  )
}

function Step({ number, at, label }: { number: number; at: number; label: string }) {
  const tw = useClasses()
  const { accentPrimary, linePrimary } = useAppColor()
  const isCurrent = number === at
  const frame = { width: circle, height: circle, borderWidth: 2, borderColor: isCurrent ? accentPrimary : linePrimary }
  return (
    <View style={tw('flex-1 items-center gap-2 px-2')}>
      {number < at ? (
        // Enlarged, because the icon has a margin around its circle.
        <Icon
          name="IconCheckBokCircleFill"
          size={(circle * 256) / 208}
          color={accentPrimary}
          style={{ margin: -circle * 0.115 }}
        />
      ) : (
        <View style={[tw('rounded-full items-center justify-center'), frame]}>
          <Text type={TextType.BodyMediumSemiBold} label={String(number)} twClassName={isCurrent ? 'text-accentPrimary' : ''} />
        </View>
      )}
      <Text
        type={TextType.BodySmall}
        label={label}
        twClassName={`text-center ${number === 1 ? 'text-accentPrimary' : 'text-secondary'}`}
      />
    </View>
  )
}
