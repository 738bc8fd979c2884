import { useState } from 'react'
import { SearchBar } from './SearchBar'
import type { InputState } from './TextInput'
import { TextType } from '@/ui/text/TextType'
import { useAppColor } from '@/ui/theme/theme'

export function Samples() {
  const colors = useAppColor()
  const [search, setSearch] = useState<InputState>({ value: 'vitalik.eth' })
  return (
    <>
      <SearchBar stateInputSearch={search} setStateInputSearch={setSearch} showClearButton={search.value !== ''} />
      <SearchBar
        pointerEvents="none"
        searchPlaceholder="Search for tokens, address, entities..."
        placeholderTextType={TextType.BodyMedium2}
        iconColor={colors.accentPrimary}
      />
    </>
  )
}
