/** Where bugs go. Whoever calls it passes no phrases, keys, passcodes, tokens or bodies. */
export type CrashReporter = {
  start: (settings: { dsn: string; environment: string; debug: boolean }) => void
  breadcrumb: (message: string, category: string) => void
  message: (message: string) => void
  error: (error: Error) => void
}
