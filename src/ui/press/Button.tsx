import { useContext } from 'react'
import { type StyleProp, View, type ViewStyle } from 'react-native'
import { Icon, type IconName } from '@/ui/icons/Icon'
import { Spinner } from '@/ui/motion/Spinner'
import { Text, useIsTight } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useClasses } from '@/ui/theme/theme'
import { Touchable } from './Touchable'
import { Surprising, Unhurried } from './Unhurried'

/**
 * One filled blue button on a screen; `soft` stands beside it for the other answer, `removal` loses something, `quiet` is for all
 * else.
 */
const tones = {
  accent: { frame: 'bg-accentPrimary', text: 'text-alwaysLightPrimary' },
  soft: { frame: 'bg-accentSoft', text: 'text-primary' },
  removal: { frame: 'bg-accentSoft', text: 'text-negativePrimary' },
  quiet: { frame: 'bg-quiet', text: 'text-primary' },
  text: { frame: '', text: 'text-accentPrimary' },
}
/** Whether an answer of this tone is. The others are none. */
const harmlessAnswers: Partial<Record<keyof typeof tones, boolean>> = { accent: false, removal: false, soft: true }
const sizes = {
  large: { frame: 'w-full h-12', text: TextType.HeadingLarge, inset: 'px-2' },
  medium: { frame: 'w-full h-10', text: TextType.BodyLarge, inset: 'px-2' },
  small: { frame: 'h-8 self-center', text: TextType.BodyMediumSemiBold, inset: 'px-3' },
  /** Ends a row, and is as wide as those of the other rows. */
  row: { frame: 'h-8 min-w-[3.5rem] self-center', text: TextType.BodyMediumSemiBold, inset: 'px-1.5' },
}

type Props = {
  title: string
  /** `text` is the title alone, without a frame. */
  tone?: keyof typeof tones
  size?: keyof typeof sizes
  /** Before the title, in its colour. */
  icon?: IconName
  onPress?: () => void
  disabled?: boolean
  /** Whether nobody could regret it: taken from the tone, unless it is given. */
  isHarmless?: boolean
  /** Takes no presses, and shows a spinner in place of the title. */
  isLoading?: boolean
  /** Beside the spinner. */
  loadingTitle?: string
  titleStyle?: (typeof TextType)[keyof typeof TextType]
  /** Colours of the title, in place of those of the tone. */
  twText?: string
  twView?: string
  style?: StyleProp<ViewStyle>
}

export function Button({
  title,
  tone = 'accent',
  size = 'large',
  icon,
  onPress,
  disabled,
  isLoading,
  isHarmless,
  ...look
}: Props) {
  const tw = useClasses()
  const isSurprising = useContext(Surprising)
  const { frame, text, inset } = sizes[size]
  const isBare = useIsTight() && size === 'medium' // Two of them stand side by side: the title needs the room.
  const isLow = size === 'small' || size === 'row'
  const colour = look.twText ?? tones[tone].text
  const { color } = tw(colour)
  const shape = tone === 'text' ? '' : `${frame} ${tones[tone].frame} rounded-lg ${disabled ? 'opacity-25' : ''}`

  const given = {
    'aria-label': title,
    'aria-busy': isLoading,
    disabled: disabled || isLoading,
    onPress,
    style: [tw(`justify-center items-center ${shape} ${look.twView ?? ''}`), look.style],
    children: (
      <View style={tw(`max-w-full flex-row items-center gap-2 ${inset}`)}>
        {isLoading ? (
          <>
            {look.loadingTitle ? <Text label={look.loadingTitle} numberOfLines={1} twClassName={`${text} ${colour}`} /> : null}
            <Spinner color={color} size={isLow ? 16 : 24} />
          </>
        ) : (
          <>
            {icon && !isBare && <Icon name={icon} color={color} size={isLow ? 16 : 24} />}
            <Text
              label={title}
              type={look.titleStyle ?? text}
              numberOfLines={1}
              adjustsFontSizeToFit={size !== 'row'} // Two of them often share the width of a sheet.
              minimumFontScale={0.6}
              twClassName={`shrink ${colour}`}
            />
          </>
        )}
      </View>
    ),
  }
  const harmless = isHarmless ?? harmlessAnswers[tone]
  return isSurprising && harmless !== undefined ? <Unhurried {...given} isHarmless={harmless} /> : <Touchable {...given} />
}
