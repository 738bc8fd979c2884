import { useEffect, useRef, useState } from 'react'
import { shake } from '@/platform/vibration'

export const PASSCODE_LENGTH = 6

type Use = {
  /** Is given each passcode as its last digit is typed, and refuses it or goes on. */
  onFull: (passcode: string) => void
  /** Typing makes the message go; otherwise it stays until the next one. */
  forgetsMessage?: boolean
}

/** The digits that are being typed, and what was wrong with the last ones. `PasscodeEntry` shows both. */
export function usePasscode({ onFull, forgetsMessage }: Use) {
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
    /** For the next step. */
    startAfresh: () => {
      clear()
      setMessage('')
    },
    /** Says why, and takes new digits: after a pause in which one sees that all were there. */
    refuse: (reason: string, { pauseMs = 0, isQuiet = false } = {}) => {
      if (!isQuiet) shake()
      setMessage(reason)
      if (pauseMs) clearing.current = setTimeout(clear, pauseMs)
      else clear()
    },
  }
}
export type Passcode = ReturnType<typeof usePasscode>
