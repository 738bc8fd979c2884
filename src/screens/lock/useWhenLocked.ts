import { useEffect, useEffectEvent } from 'react'
import { engine } from '@/wallet/running'

/** For what only the owner may see: calls when the wallet locks. */
export function useWhenLocked(forget: () => void) {
  const lock = useEffectEvent(forget)
  useEffect(() => engine().keyring.events.on('lock', () => lock()), [])
}
