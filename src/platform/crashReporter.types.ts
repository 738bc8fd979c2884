import type { ReactNode } from 'react'

/** Where bugs go. Whoever calls it passes no phrases, keys, passcodes, tokens or bodies. */
export type CrashReporter = {
  start: (settings: { dsn: string; environment: string; debug: boolean; tags: Record<string, string> }) => void
  /** What the user has come to, by the name of the page alone. */
  screen: (name: string) => void
  /** Notes which of the app's components have been pressed in it. */
  Pressed: (props: { children: ReactNode }) => ReactNode
  message: (message: string) => void
  error: (error: Error) => void
}
