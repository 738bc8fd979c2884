import { alerts } from './alerts.ts'
import type { Family } from './family.ts'
import { signals } from './signals.ts'
import { targets } from './targets.ts'

export const onchain: Family = {
  get: { ...signals.get, ...alerts.get, ...targets.get },
  post: { ...alerts.post, ...targets.post },
}
