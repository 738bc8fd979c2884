import { View } from 'react-native'
import { labelColours } from '@/data/label/records'
import { LabelPicture } from '@/ui/pictures/LabelPicture'
import { useScreen } from '@/ui/theme/theme'
import { ColourOption } from './ColourOption'

type Props = { chosen: string; onChoose: (colour: string) => void; isEntity?: boolean }

/** Lets the user choose the colour of a label or an entity, with a preview. */
export function ColourChoice({ chosen, onChoose, isEntity }: Props) {
  // All colours must fit in one line on a narrow phone, each with 8 points for its ring.
  const cellWidth = (useScreen().width - 32) / labelColours.length
  const diameter = Math.min(14, Math.floor((cellWidth - 8) / 2))
  return (
    <View style={{ alignItems: 'center', gap: 16 }}>
      <LabelPicture icon={chosen} isEntity={isEntity} size={48} />
      <View role="radiogroup" style={{ flexDirection: 'row', justifyContent: 'space-between', alignSelf: 'stretch' }}>
        {labelColours.map((colour) => (
          <ColourOption
            key={colour}
            colour={colour}
            diameter={diameter}
            isChosen={colour === chosen}
            onPress={() => onChoose(colour)}
          />
        ))}
      </View>
    </View>
  )
}
