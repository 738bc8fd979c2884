import { useState } from 'react'

/** The last value that was defined. A sheet goes on showing it during its closing animation. */
export function useLast<Value>(value: Value | undefined) {
  const [last, setLast] = useState(value)
  if (value !== undefined && value !== last) setLast(value)
  return value ?? last
}
