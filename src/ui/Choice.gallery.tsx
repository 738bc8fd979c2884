import { useState } from 'react'
import { Choice } from './Choice'

export function Samples() {
  const [side, setSide] = useState<'mine' | 'all'>('mine')
  return (
    <Choice label="Labels" options={{ mine: 'My labels', all: 'All labels of the service' }} selected={side} onSelect={setSide} />
  )
}
