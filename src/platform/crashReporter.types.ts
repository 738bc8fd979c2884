import type { ReactNode } from 'react'

/** Reports bugs to us. Callers must not pass phrases, keys, passcodes, access tokens or request bodies. */
export type CrashReporter = {
  start: (settings: { dsn: string; environment: string; debug: boolean; tags: Record<string, string> }) => void
  /** Notes which page the user has opened, by its name only. */
  screen: (name: string) => void
  /** Wraps a part of the app, and notes which components the user presses in it. */
  Pressed: (props: { children: ReactNode }) => ReactNode
  message: (message: string) => void
  error: (error: Error) => void
}
