import { useState } from 'react'
import { View } from 'react-native'
import { CircularFillColor } from './CircularFillColor'
import { TagContainer } from '@/ui/cards/TagContainer'
import { AppColors } from '@/ui/theme/palette'

const { red, orange, green, blue, purple } = AppColors
const colours = { red, orange, green, blue, purple }

export function Samples() {
  const [chosen, setChosen] = useState(blue as string)
  return (
    <>
      <View role="radiogroup" aria-label="Colour" style={{ flexDirection: 'row', gap: 8 }}>
        {Object.entries(colours).map(([name, colour]) => (
          <CircularFillColor
            key={name}
            label={name}
            color={colour}
            diameter={16}
            hasBorder
            selected={colour === chosen}
            onPress={() => setChosen(colour)}
          />
        ))}
      </View>
      <View style={{ flexDirection: 'row', alignItems: 'center', gap: 8 }}>
        <TagContainer icon="IconFillTag" iconColor={`color_${chosen}`} style={{ padding: 8 }} />
        <TagContainer icon="IconFillFolder" iconColor="color_#000000" iconSize={16} style={{ padding: 4 }} />
        <CircularFillColor color={chosen} diameter={6} />
      </View>
    </>
  )
}
