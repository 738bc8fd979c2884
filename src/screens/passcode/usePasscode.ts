import { useEffect, useRef, useState } from 'react'
import { shake } from '@/platform/vibration'

export const PASSCODE_LENGTH = 6

type Options = {
  /** Called with the passcode when its last digit has been typed. */
  onFull: (passcode: string) => void
  /** Whether the error message disappears when the user types. By default it stays until the next message. */
  forgetsMessage?: boolean
}

/** The typed digits, and why the last passcode was refused. `PasscodeEntry` shows both. */
export function usePasscode({ onFull, forgetsMessage }: Options) {
  const [passcode, setPasscode] = useState('')
  const [message, setMessage] = useState('')
  const clearing = useRef<ReturnType<typeof setTimeout>>(undefined)
  useEffect(() => () => clearTimeout(clearing.current), [])

  const clear = () => {
    clearTimeout(clearing.current)
    setPasscode('')
  }
  return {
    passcode,
    message,
    type: (next: string) => {
      setPasscode(next)
      if (forgetsMessage) setMessage('')
      if (next.length === PASSCODE_LENGTH) onFull(next)
    },
    /** Clears digits and message for the next step. */
    startAfresh: () => {
      clear()
      setMessage('')
    },
    /** Shows the reason and clears the digits, after a pause in which the user sees the last dot filled. */
    refuse: (reason: string, { pauseMs = 0, isQuiet = false } = {}) => {
      if (!isQuiet) shake()
      setMessage(reason)
      if (pauseMs) clearing.current = setTimeout(clear, pauseMs)
      else clear()
    },
  }
}
export type Passcode = ReturnType<typeof usePasscode>
