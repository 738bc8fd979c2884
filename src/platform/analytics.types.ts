export type Analytics = {
  screen: (route: string) => void
  event: (name: string, facts?: Record<string, string | number>) => void
}
