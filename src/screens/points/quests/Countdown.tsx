import { useEffect, useEffectEvent, useState } from 'react'
import { dailyRenewalSelector } from '@/data/user/selectors'
import { useAppSelector } from '@/data/useAppSelector'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { usePolling } from '@/ui/usePolling'

const parts = (seconds: number) => [seconds / 3600, (seconds / 60) % 60, seconds % 60]
const formatClock = (seconds: number) =>
  parts(seconds)
    .map((part) => String(Math.floor(part)).padStart(2, '0'))
    .join(':')

/** The time until there are new daily quests. `onOver` is called once when it has run out. */
export function Countdown({ onOver }: { onOver: () => void }) {
  const renewal = useAppSelector(dailyRenewalSelector)
  const [now, setNow] = useState(Date.now)
  usePolling(() => setNow(Date.now()), 1000)
  const left = Math.max(0, Math.round((renewal - now) / 1000))
  const isOver = left === 0
  const tell = useEffectEvent(onOver)
  useEffect(() => {
    if (isOver) tell()
  }, [isOver])
  // The digits need a Text of their own: only in a Text without letters do they have equal widths. Otherwise the line would
  // shake.
  return <Text type={TextType.BodySmall} twClassName="text-secondary" label={formatClock(left)} />
}
