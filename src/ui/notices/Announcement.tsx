import { useEffect } from 'react'
import { modality } from '@/platform/modality'

/** Makes a screen reader speak the text when it appears and when it changes. */
export function Announcement({ text = '' }: { text?: string }) {
  useEffect(() => {
    if (text) modality.announce(text)
  }, [text])
  return null
}
