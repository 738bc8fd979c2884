import { useState } from 'react'
import { View } from 'react-native'
import { Button } from '@/ui/press/Button'
import { DropDownSelector } from './DropDownSelector'
import { NetworkModal } from '@/ui/sheets/NetworkModal'
import type { InputState } from './TextInput'

const orders = [{ label: 'Newest' }, { label: 'Oldest' }, { label: 'Largest amount' }]
const tokens = ['ETH', 'UNI', 'AAVE', 'LINK', 'USDC', 'USDT', 'DAI', 'WBTC', 'ARB', 'OP', 'MKR', 'LDO', 'CRV', 'SNX'].map(
  (label) => ({ label }),
)
const networks = [
  { chain_id: 1, name: 'Ethereum', logo_url: '/_logos/networks/ethereum.png' },
  { chain_id: 56, name: 'BNB Smart Chain', logo_url: '/_logos/networks/binance-smart-chain.png' },
  { chain_id: 7, name: 'A network without a logo', logo_url: '' },
]

export function Samples() {
  const [order, setOrder] = useState(orders[0])
  const [chosen, setChosen] = useState<typeof tokens>([])
  const [search, setSearch] = useState<InputState>({ value: '' })
  const [chain, setChain] = useState({ id: 1, isOpen: false })
  const found = tokens.filter(({ label }) => label.includes(search.value.toUpperCase()))

  return (
    <>
      <View style={{ flexDirection: 'row', gap: 4 }}>
        <DropDownSelector
          title="Sort"
          icon="IconTwoWayArrow"
          label={`Sort: ${order?.label}`}
          items={orders}
          value={order}
          setValue={setOrder}
          style={{ flex: 1 }}
        />
        <DropDownSelector
          isMultiSelect
          title="Tokens"
          icon="IconFillFilter"
          label={chosen.length ? undefined : 'Tokens'}
          items={found}
          value={chosen}
          setValue={(items) => setChosen([...items])}
          search={search}
          setSearch={setSearch}
          style={{ flex: 1 }}
        />
      </View>
      <DropDownSelector title="Cards" items={orders} value={order} setValue={setOrder} look="cards" />
      <DropDownSelector title="Loading" items={orders} value={order} setValue={setOrder} isLoading />
      <Button title="Choose a network" size="small" tone="quiet" onPress={() => setChain({ ...chain, isOpen: true })} />
      <NetworkModal
        title="Select Network"
        visible={chain.isOpen}
        onClose={() => setChain({ ...chain, isOpen: false })}
        networks={networks}
        selectedChainId={chain.id}
        onNetworkPress={({ chain_id }) => setChain({ id: chain_id, isOpen: false })}
      />
    </>
  )
}
