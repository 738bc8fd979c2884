import { View } from 'react-native'
import { labelColours } from '@/data/label/records'
import { strings } from '@/i18n/strings'
import type { Control } from '@/screens/filter/FilterSheet'
import { Icon } from '@/ui/icons/Icon'
import { Sheet } from '@/ui/sheets/Sheet'
import { AppColors } from '@/ui/theme/palette'
import { Touchable } from '@/ui/press/Touchable'
import { ColourOption } from './ColourOption'

type Props = Control & {
  /** Empty for all colours. */
  chosen: string
  onChoose: (colour: string) => void
}

/** Filters a list of labels or entities by colour. */
export function ColourFilter({ visible, onClose, chosen, onChoose }: Props) {
  const choose = (colour: string) => {
    onClose()
    onChoose(colour)
  }
  return (
    <Sheet visible={visible} onClose={onClose} title={strings('label.filter_by_color')}>
      <View role="radiogroup" style={{ flexDirection: 'row', flexWrap: 'wrap', paddingVertical: 8, rowGap: 20 }}>
        <View style={cell}>
          <Touchable
            role="radio"
            aria-checked={chosen === ''}
            aria-label={strings('label.reset_filter')}
            onPress={() => choose('')}
            style={{
              padding: 2,
              borderRadius: 24,
              borderWidth: 2,
              borderColor: chosen ? 'transparent' : AppColors.accentPrimary,
            }}
          >
            <Icon name="IconColorWheel" size={40} />
          </Touchable>
        </View>
        {labelColours.map((colour) => (
          <View key={colour} style={cell}>
            <ColourOption colour={colour} diameter={20} isChosen={colour === chosen} onPress={() => choose(colour)} />
          </View>
        ))}
      </View>
    </Sheet>
  )
}

const cell = { width: '20%', alignItems: 'center' } as const
