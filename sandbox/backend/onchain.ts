import { alerts } from './alerts.ts'
import type { Family } from './family.ts'
import { signals } from './signals.ts'

export const onchain: Family = {
  get: { ...signals.get, ...alerts.get },
  post: alerts.post,
}
