import { useState } from 'react'
import { View } from 'react-native'
import { Button } from '@/ui/Button'
import { ChainPicker, TokenPicker } from './pickers'
import { FilterSheet } from './FilterSheet'
import { usePending } from './usePending'

const all = { tokens: ['ETH'], chain: '' }

/** What is picked here waits for "Apply". */
export function Samples() {
  const [isOpen, setOpen] = useState(false)
  const [filter, setFilter] = useState(all)
  const { picks, pick, apply, reset } = usePending(filter, setFilter)
  return (
    <View>
      <Button title={`Filter: ${filter.tokens.join()} ${filter.chain}`} tone="quiet" onPress={() => setOpen(true)} />
      <FilterSheet
        visible={isOpen}
        onClose={() => setOpen(false)}
        onReset={reset}
        onApply={apply}
        rows={[
          {
            title: 'Token',
            value: picks.tokens.join(', '),
            picker: (own) => (
              <TokenPicker
                {...own}
                tokens={['ETH', 'USDT', 'LDO']}
                chosen={picks.tokens}
                onChoose={(tokens) => pick({ ...picks, tokens })}
              />
            ),
          },
          {
            title: 'Chain',
            value: picks.chain || 'All',
            picker: (own) => (
              <ChainPicker {...own} chains={['1', '56']} chosen={picks.chain} onChoose={(chain) => pick({ ...picks, chain })} />
            ),
          },
        ]}
      />
    </View>
  )
}
