import { useEffect, useState } from 'react'

/** Whether the user has stopped typing. Use it as a debounce, to look a text up once and not at every keystroke. */
export function useHasSettled(text: string, pauseMs = 500) {
  const [settled, setSettled] = useState<string>()
  useEffect(() => {
    const timer = setTimeout(() => setSettled(text), pauseMs)
    return () => clearTimeout(timer)
  }, [text, pauseMs])
  return settled === text
}
