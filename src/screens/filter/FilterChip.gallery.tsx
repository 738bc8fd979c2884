import { useState } from 'react'
import { View } from 'react-native'
import { FilterChip } from './FilterChip'

export function Samples() {
  const [isThere, setThere] = useState(true)
  return (
    <View style={{ flexDirection: 'row', gap: 8, height: 24 }}>
      {isThere && (
        <FilterChip title="Date range" onPress={() => setThere(false)}>
          7D
        </FilterChip>
      )}
      <FilterChip title="Value range" disabled onPress={() => {}}>
        Greater than $1K
      </FilterChip>
    </View>
  )
}
