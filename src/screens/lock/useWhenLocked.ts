import { useEffect, useEffectEvent } from 'react'
import { wallet } from '@/wallet/running'

/** For what only the owner may see: calls when the wallet locks. */
export function useWhenLocked(forget: () => void) {
  const lock = useEffectEvent(forget)
  useEffect(() => wallet().keyring.events.on('lock', () => lock()), [])
}
