import { View } from 'react-native'
import { useClasses } from '@/ui/theme/theme'

/** The radio mark in a row that can be selected. */
export function SelectedDot({ selected }: { selected: boolean }) {
  const tw = useClasses()
  const look = selected ? 'bg-accentPrimary border-transparent' : 'border-line'
  return (
    <View style={tw(`items-center justify-center w-5 h-5 rounded-full border-2 ${look}`)}>
      {selected && <View style={tw('w-2.5 h-2.5 rounded-full bg-alwaysLightPrimary')} />}
    </View>
  )
}
