import type { labelColours } from '@/data/label/records'
import { strings } from '@/i18n/strings'
import { CircularFillColor } from '@/ui/motion/CircularFillColor'
import { removeColorIconPrefix } from '@/ui/cards/TagContainer'

type Colour = (typeof labelColours)[number]
const names = {
  'color_#000000': 'black',
  'color_#F5222D': 'red',
  'color_#FFA940': 'orange',
  'color_#40CB5F': 'green',
  'color_#13C2C2': 'turquoise',
  'color_#1A99F4': 'light_blue',
  'color_#2F54EB': 'blue',
  'color_#574AE2': 'violet',
  'color_#D14BE7': 'pink',
} as const satisfies Record<Colour, string>

type Props = { colour: Colour; diameter: number; isChosen: boolean; onPress: () => void }

/** One of the colours that a label or an entity can have. */
export const ColourOption = ({ colour, diameter, isChosen, onPress }: Props) => (
  <CircularFillColor
    hasBorder
    diameter={diameter}
    color={removeColorIconPrefix(colour) ?? ''}
    label={strings(`spoken.${names[colour]}`)}
    selected={isChosen}
    onPress={onPress}
  />
)
