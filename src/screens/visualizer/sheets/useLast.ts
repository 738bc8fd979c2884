import { useState } from 'react'

/** What there was last: a sheet shows it while it leaves. */
export function useLast<Value>(value: Value | undefined) {
  const [last, setLast] = useState(value)
  if (value !== undefined && value !== last) setLast(value)
  return value ?? last
}
