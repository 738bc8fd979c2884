import { difference, omit, union } from 'es-toolkit'
import type { NotificationSystemSettings } from '@/data/notification/records'
import type { TokenAlert } from '@/data/topics/records'
import { serverTime, type World } from '../world.ts'
import { type CoinSymbol, isCoin, nameOfCoin, priceAt, symbols } from '../world/market.ts'
import { notificationsOf } from '../world/notifications.ts'
import { userOf } from '../world/users.ts'
import { watcherOf } from '../world/watchers.ts'
import { type Caller, type Domain, refuse, withPictures } from './domain.ts'

const topicsOf = (world: World, caller: Caller) => watcherOf(world, userOf(world, caller)).topics
const tokenOf = (symbol: CoinSymbol) => ({
  token_id: symbol,
  token_name: nameOfCoin(symbol),
  logo_url: `/_logos/tokens/${symbol}.png`,
})

export const notification: Domain = {
  get: {
    get_notification_list: ({ last_notif_id = '0', limit = '10' }, world, caller) => {
      const watcher = watcherOf(world, userOf(world, caller))
      const all = notificationsOf(world, watcher).map((record) => ({
        ...record,
        // A link without a host leads to the web platform, which the sandbox serves too.
        deep_link: record.deep_link.replace(/^\//, `${caller.origin}/`),
        read: record.create_time <= watcher.notificationsReadUntil,
      }))
      const last = Number(last_notif_id)
      const items = all.filter(({ notif_id }) => !last || notif_id < last).slice(0, Number(limit))
      return withPictures({ items, unread_count: all.filter(({ read }) => !read).length }, caller)
    },
    get_notification_system_settings: (_, world, caller) => watcherOf(world, userOf(world, caller)).flags,
    get_notification_settings: (_, world, caller) => withPictures(omit(topicsOf(world, caller), ['dapps']), caller),
    get_token_list: (_, _world, caller) => withPictures({ items: symbols.map(tokenOf) }, caller),
    get_dapp_list: () => ({ dapp_ids: [1, 2, 3] }),
    get_tag_list: () => ({ tags: ['Bitcoin', 'DeFi', 'NFT', 'Regulation'] }),
  },
  post: {
    mark_notification_read: ({ last_notif_id }, world, caller) => {
      const watcher = watcherOf(world, userOf(world, caller))
      const last = notificationsOf(world, watcher).find(({ notif_id }) => String(notif_id) === last_notif_id)
      watcher.notificationsReadUntil = Math.max(watcher.notificationsReadUntil, last?.create_time ?? 0)
    },
    update_notification_settings: (params, world, caller) => {
      const { flags } = watcherOf(world, userOf(world, caller))
      for (const name of Object.keys(flags) as (keyof NotificationSystemSettings)[])
        if (params[name]) flags[name] = Number(params[name]) as NotificationSystemSettings[typeof name]
    },

    add_token_alert: ({ token_id = '', comparison_type, target_price }, world, caller) => {
      if (!isCoin(token_id)) return refuse('error_param', 'There is no such token')
      const watcher = watcherOf(world, userOf(world, caller))
      const now = serverTime(world)
      const alert: TokenAlert = {
        alert_id: ++watcher.lastId,
        ...tokenOf(token_id),
        comparison_type: Number(comparison_type) as TokenAlert['comparison_type'],
        target_price: Number(target_price),
        current_price: priceAt(token_id, now),
        create_time: now,
      }
      watcher.topics.tokens.push(alert)
      return { alert_id: alert.alert_id }
    },
    remove_token_alert: ({ alert_id }, world, caller) => {
      const topics = topicsOf(world, caller)
      topics.tokens = topics.tokens.filter((alert) => String(alert.alert_id) !== alert_id)
    },
    add_dapp_alert: ({ dapp_id }, world, caller) => {
      const watcher = watcherOf(world, userOf(world, caller))
      const alert = { dapp_id: Number(dapp_id), alert_id: ++watcher.lastId }
      watcher.topics.dapps.push(alert)
      return { alert_id: alert.alert_id }
    },
    remove_dapp_alert: ({ dapp_id }, world, caller) => {
      const topics = topicsOf(world, caller)
      topics.dapps = topics.dapps.filter((alert) => String(alert.dapp_id) !== dapp_id)
    },
    add_tags_alert: ({ tags = '' }, world, caller) => {
      const topics = topicsOf(world, caller)
      topics.tags = union(topics.tags, tags.split(','))
    },
    remove_tags_alert: ({ tags = '' }, world, caller) => {
      const topics = topicsOf(world, caller)
      topics.tags = difference(topics.tags, tags.split(','))
    },
    add_timeline_alert: () => {},
    remove_timeline_alert: () => {},
  },
}
