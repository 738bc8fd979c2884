import { isEqual } from 'es-toolkit'
import { useState } from 'react'
import { Saver } from '@/store/Saver'

/**
 * A value that the user changes and the back end keeps. It is shown as the user has set it until an answer confirms it.
 * `save` says whether it has been taken; what was refused stays only where somebody has typed it.
 */
export function useSaved<Value>(held: Value, save: (value: Value) => Promise<boolean>, isTyped = false) {
  const [own, setOwn] = useState<{ value: Value; isSaved: boolean }>()
  const [saver] = useState(
    () =>
      new Saver<Value>(async (value) => {
        const isSaved = await save(value)
        setOwn((last) => (last?.value !== value ? last : isSaved || isTyped ? { value, isSaved } : undefined))
      }),
  )
  if (own?.isSaved && isEqual(own.value, held)) setOwn(undefined)
  const set = (value: Value) => {
    setOwn({ value, isSaved: false })
    saver.set(value)
  }
  return [own ? own.value : held, set] as const
}
