import { View } from 'react-native'
import { strings } from '@/i18n/strings'
import { Icon } from '@/ui/icons/Icon'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { responsive } from '@/ui/theme/responsive'
import { useAppColor, useClasses, useScreen } from '@/ui/theme/theme'
import { useToastsAtTop } from '@/ui/notices/ToastMessage'
import { Touchable } from '@/ui/press/Touchable'
import { type Passcode, PASSCODE_LENGTH } from './usePasscode'

/**
 * Dots for the typed digits, an error message, and number keys. The phone's own keyboard is not used, so that it never sees a
 * passcode.
 */
export function PasscodeEntry({ entry: { passcode, message, type } }: { entry: Passcode }) {
  const tw = useClasses()
  const screen = useScreen()
  useToastsAtTop()
  return (
    <>
      <View
        role="img"
        aria-label={`${passcode.length} / ${PASSCODE_LENGTH}`}
        style={[tw('flex-row gap-4 mb-2'), { marginTop: responsive(32, screen) }]}
      >
        {Array.from({ length: PASSCODE_LENGTH }, (_, index) => (
          <View key={index} style={tw(`w-3 h-3 rounded-full ${index < passcode.length ? 'bg-accentPrimary' : 'bg-line'}`)} />
        ))}
      </View>
      {/* The line keeps its height while there is no message, so that nothing below it moves. */}
      <Text
        role="alert"
        type={TextType.BodyMedium}
        label={message}
        twClassName="text-center text-negativePrimary"
        style={{ minHeight: 20 }}
      />
      <View style={tw('grow')} />
      <Keys passcode={passcode} type={type} />
    </>
  )
}

const rows = ['123', '456', '789']

function Keys({ passcode, type }: Pick<Passcode, 'passcode' | 'type'>) {
  const tw = useClasses()
  const { iconPrimary } = useAppColor()
  const screen = useScreen()
  const size = responsive(72, screen)
  const round = [tw('rounded-full items-center justify-center'), { width: size, height: size }]
  const row = [tw('flex-row'), { gap: responsive(28, screen) }]

  const digit = (value: string) => (
    <Touchable
      key={value}
      aria-label={value}
      disabled={passcode.length >= PASSCODE_LENGTH}
      onPress={() => type(passcode + value)}
      style={[round, tw('bg-card')]}
    >
      <Text type={TextType.DisplaySmallNormal} label={value} />
    </Touchable>
  )
  return (
    <View style={{ gap: responsive(16, screen), marginBottom: responsive(32, screen) }}>
      {rows.map((digits) => (
        <View key={digits} style={row}>
          {Array.from(digits, digit)}
        </View>
      ))}
      <View style={row}>
        <View style={round} />
        {digit('0')}
        <Touchable aria-label={strings('spoken.erase')} onPress={() => type(passcode.slice(0, -1))} style={round}>
          <Icon name="IconRemove" size={28} color={iconPrimary} />
        </Touchable>
      </View>
    </View>
  )
}
