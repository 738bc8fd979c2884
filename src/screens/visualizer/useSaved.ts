import { isEqual } from 'es-toolkit'
import { useState } from 'react'
import { Saver } from '@/store/Saver'

/**
 * A value that the user changes and the back end stores. The user's value is shown until the back end confirms it. `save` resolves
 * with false if that fails. The user's value is then discarded, unless they have typed it (`isTyped`).
 */
export function useSaved<Value>(stored: Value, save: (value: Value) => Promise<boolean>, isTyped = false) {
  const [own, setOwn] = useState<{ value: Value; isSaved: boolean }>()
  const [saver] = useState(
    () =>
      new Saver<Value>(async (value) => {
        const isSaved = await save(value)
        setOwn((last) => (last?.value !== value ? last : isSaved || isTyped ? { value, isSaved } : undefined))
      }),
  )
  if (own?.isSaved && isEqual(own.value, stored)) setOwn(undefined)
  const set = (value: Value) => {
    setOwn({ value, isSaved: false })
    saver.set(value)
  }
  return [own ? own.value : stored, set] as const
}
