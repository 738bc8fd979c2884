import { useState } from 'react'
import { IconButton } from '@/ui/press/IconButton'
import { Spinner } from '@/ui/motion/Spinner'
import { type InputState, TextInput } from './TextInput'

const nothing = () => {}

export function Samples() {
  const [name, setName] = useState<InputState>({ value: '' })
  const [address, setAddress] = useState<InputState>({ value: '0x71C7656E', error: 'Recipient address is invalid' })
  const [phrase, setPhrase] = useState<InputState>({ value: 'correct horse battery staple' })
  const [amount, setAmount] = useState<InputState>({ value: '1200' })
  return (
    <>
      <TextInput stateInput={name} setStateInput={setName} label="Label" placeholder="Label name" />
      <TextInput
        stateInput={address}
        setStateInput={setAddress}
        placeholder="Address"
        icons={<IconButton icon="IconScanRectangle" label="Scan" onPress={nothing} />}
      />
      <TextInput stateInput={phrase} setStateInput={setPhrase} type="secret" label="Private key" />
      <TextInput stateInput={amount} setStateInput={setAmount} type="number" label="Amount" icons={<Spinner size={20} />} />
    </>
  )
}
