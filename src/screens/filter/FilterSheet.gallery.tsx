import { useState } from 'react'
import { View } from 'react-native'
import { Button } from '@/ui/press/Button'
import { ChainPicker, TokenPicker } from './pickers'
import { FilterSheet } from './FilterSheet'

const all = { tokens: ['ETH'], chain: '' }

export function Samples() {
  const [isOpen, setOpen] = useState(false)
  const [filter, setFilter] = useState(all)
  return (
    <View>
      <Button title={`Filter: ${filter.tokens.join()} ${filter.chain}`} tone="quiet" onPress={() => setOpen(true)} />
      <FilterSheet
        visible={isOpen}
        onClose={() => setOpen(false)}
        onReset={() => setFilter(all)}
        rows={[
          {
            title: 'Token',
            value: filter.tokens.join(', '),
            picker: (own) => (
              <TokenPicker
                {...own}
                tokens={['ETH', 'USDT', 'LDO']}
                chosen={filter.tokens}
                onChoose={(tokens) => setFilter({ ...filter, tokens })}
              />
            ),
          },
          {
            title: 'Chain',
            value: filter.chain || 'All',
            picker: (own) => (
              <ChainPicker
                {...own}
                chains={['1', '56']}
                chosen={filter.chain}
                onChoose={(chain) => setFilter({ ...filter, chain })}
              />
            ),
          },
        ]}
      />
    </View>
  )
}
