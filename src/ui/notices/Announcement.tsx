import { useEffect } from 'react'
import { modality } from '@/platform/modality'

/** Has a screen reader say a text when it comes, and when it has become another one. */
export function Announcement({ text = '' }: { text?: string }) {
  useEffect(() => {
    if (text) modality.announce(text)
  }, [text])
  return null
}
