import * as alerts from './alerts/requests'
import * as auth from './auth/requests'
import * as general from './general/requests'
import * as graph from './graph/requests'
import * as integration from './integration/requests'
import * as label from './label/requests'
import * as notification from './notification/requests'
import * as partner from './partner/requests'
import * as signals from './signals/requests'
import * as smartTrader from './smartTrader/requests'
import * as targets from './targets/requests'
import * as tokens from './tokens/requests'
import * as topics from './topics/requests'
import * as user from './user/requests'
import * as wallet from './wallet/requests'

const domains = [
  alerts,
  auth,
  general,
  graph,
  integration,
  label,
  notification,
  partner,
  signals,
  smartTrader,
  targets,
  tokens,
  topics,
  user,
  wallet,
]
/** Every kind of request. One that is missing here is never sent. */
export const requestKinds = domains.flatMap((domain) => Object.values(domain))
