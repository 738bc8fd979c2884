import { uniq } from 'es-toolkit'
import { useCallback, useEffect, useEffectEvent, useRef, useState } from 'react'
import { log } from '@/lib/log'
import { photos } from '@/platform/photos'
import type { PhotoAccess } from '@/platform/photos.types'
import { useFront } from '@/store/front'

const PAGE = 10

/** The user's photos, as far as he lets the app see them. He is asked once, and can change his mind outside the app. */
export function usePhotos() {
  /** Unknown until he has answered. */
  const [access, setAccess] = useState<PhotoAccess>()
  /** Missing until the first page is there. */
  const [found, setFound] = useState<string[]>()
  const [isWhole, setWhole] = useState(false)
  const isBusy = useRef(false)
  const isAsked = useRef(false)

  /** Reads what follows after the first `start` photos: as many as are held from there on, and a page more. */
  const load = async (start: number) => {
    if (isBusy.current) return
    isBusy.current = true
    const held = found ?? []
    const count = held.length - start + PAGE
    try {
      const read = await photos.list(start, count)
      setFound(uniq([...held.slice(0, start), ...read])) // A new photo has moved the others on.
      setWhole(read.length < count)
    } catch (error) {
      log('ERROR', 'usePhotos', { error })
      setAccess('never_ask_again')
    }
    isBusy.current = false
  }
  const settle = (answer: PhotoAccess) => {
    setAccess(answer)
    if (answer === 'granted') void load(0)
  }
  const begin = useEffectEvent(async () => {
    const held = await photos.access(false)
    if (held === 'granted' || isAsked.current) return settle(held)
    isAsked.current = true
    settle(await photos.access(true))
  })
  // Counted, since a visit to the system's settings may be over before anything is drawn.
  const [visits, setVisits] = useState(0)
  useFront(useCallback((isThere: boolean) => isThere && setVisits((before) => before + 1), []))
  useEffect(() => {
    if (visits) void begin()
  }, [visits])

  return {
    access,
    found,
    refresh: () => void load(0),
    more: () => void (!isWhole && found && load(found.length)),
    askAgain: async () => settle((await photos.access(true)) === 'granted' ? 'granted' : 'never_ask_again'),
  }
}
