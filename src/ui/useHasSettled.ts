import { useEffect, useState } from 'react'

/** Whether the user has stopped typing: a text is looked up once, not at every key. */
export function useHasSettled(text: string, pauseMs = 500) {
  const [settled, setSettled] = useState<string>()
  useEffect(() => {
    const timer = setTimeout(() => setSettled(text), pauseMs)
    return () => clearTimeout(timer)
  }, [text, pauseMs])
  return settled === text
}
