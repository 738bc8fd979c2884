import { View } from 'react-native'
import { labelColours } from '@/data/label/records'
import { CircularFillColor } from '@/ui/CircularFillColor'
import { LabelPicture } from '@/ui/LabelPicture'
import { removeColorIconPrefix } from '@/ui/TagContainer'

type Props = { chosen: string; onChoose: (colour: string) => void; isEntity?: boolean }

/** The colour of a label or an entity, and what that looks like. */
export const ColourChoice = ({ chosen, onChoose, isEntity }: Props) => (
  <View style={{ alignItems: 'center', gap: 16 }}>
    <LabelPicture icon={chosen} isEntity={isEntity} size={48} />
    <View role="radiogroup" style={{ flexDirection: 'row', justifyContent: 'space-between', alignSelf: 'stretch' }}>
      {labelColours.map((colour) => (
        <CircularFillColor
          key={colour}
          hasBorder
          diameter={14}
          color={removeColorIconPrefix(colour) ?? ''}
          selected={colour === chosen}
          onPress={() => onChoose(colour)}
        />
      ))}
    </View>
  </View>
)
