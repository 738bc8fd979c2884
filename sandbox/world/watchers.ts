import { NotificationFlag, OnchainAlertMethodStatus, OnchainAlertMethodToggle, OnchainAlertType } from '@/config/domain'
import type { OnchainEntity, OnchainLabel } from '@/data/label/records'
import type { NotificationSystemSettings } from '@/data/notification/records'
import type { OnchainAlertConfig } from '@/data/alerts/records'
import { serverTime, type World } from '../world.ts'
import { findsOf } from './finds.ts'
import { notificationsOf } from './notifications.ts'
import { entities } from './people.ts'
import type { User } from './users.ts'

type Method = { status: number; toggle: number; value: string }

/** What one user watches, has named and has read. */
export type Watcher = {
  /** The one saved last is the first. */
  alerts: OnchainAlertConfig[]
  lastId: number
  /** Up to these times all has been read. */
  findsReadUntil: number
  notificationsReadUntil: number
  flags: NotificationSystemSettings
  /** How alerts are delivered, by the number of the method. */
  methods: Record<string, Method>
  labels: (Pick<OnchainLabel, 'label_id' | 'name' | 'address' | 'icon'> & { time: number })[]
  entities: (Pick<OnchainEntity, 'entity_id' | 'name' | 'icon'> & { label_ids: number[]; time: number })[]
}

/** Everybody begins with two alerts, so that there is something to see. */
function newWatcher(now: number): Watcher {
  const { entity_id, name, icon, logo } = entities.find((entity) => entity.name === 'Northgate Fund')!
  const common = { alert_target_type: 0, min_amount: 0, update_time: now } as const
  const { NORMAL } = NotificationFlag
  const { NOT_AVAILABLE, VERIFIED } = OnchainAlertMethodStatus
  const { ON, OFF } = OnchainAlertMethodToggle
  return {
    alerts: [
      {
        ...common,
        alert_id: 2,
        alert_type: OnchainAlertType.ALERT_ENTITY,
        alert_target: String(entity_id),
        alert_target_name: name,
        alert_target_icon: icon,
        alert_target_logo_url: logo,
      },
      {
        ...common,
        alert_id: 1,
        alert_type: OnchainAlertType.ALERT_TOKEN,
        alert_target: 'ETH',
        alert_target_name: 'Ethereum',
        alert_target_icon: '',
        alert_target_logo_url: '/_logos/tokens/ETH.png',
      },
    ],
    lastId: 2,
    findsReadUntil: 0,
    notificationsReadUntil: 0,
    flags: { new_token_notif_flag: NORMAL, new_feature_notif_flag: NORMAL, daily_notif_flag: NORMAL, redeem_notif_flag: NORMAL },
    methods: {
      1: { status: VERIFIED, toggle: ON, value: '' },
      2: { status: NOT_AVAILABLE, toggle: OFF, value: '' },
      3: { status: NOT_AVAILABLE, toggle: OFF, value: '' },
    },
    labels: [],
    entities: [],
  }
}

/** Of what is there when somebody comes, this much is new. */
const UNREAD = 3

export function watcherOf(world: World, { uid }: User) {
  let watcher = world.watchers[uid]
  if (!watcher) {
    world.watchers[uid] = watcher = newWatcher(serverTime(world))
    watcher.findsReadUntil = findsOf(world, watcher)[UNREAD]?.time ?? 0
    watcher.notificationsReadUntil = notificationsOf(world, watcher)[UNREAD]?.create_time ?? 0
  }
  return watcher
}
