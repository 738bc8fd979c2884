import { alerts } from './alerts.ts'
import type { Domain } from './domain.ts'
import { signals } from './signals.ts'
import { targets } from './targets.ts'

export const onchain: Domain = {
  get: { ...signals.get, ...alerts.get, ...targets.get },
  post: { ...alerts.post, ...targets.post },
}
