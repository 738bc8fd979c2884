import type { NotificationSystemSettings } from '@/data/notification/records'
import { notificationsOf } from '../world/notifications.ts'
import { userOf } from '../world/users.ts'
import { watcherOf } from '../world/watchers.ts'
import { type Family, withPictures } from './family.ts'

export const notification: Family = {
  get: {
    get_notification_list: ({ last_notif_id = '0', limit = '10' }, world, caller) => {
      const watcher = watcherOf(world, userOf(world, caller))
      const all = notificationsOf(world, watcher).map((told) => ({
        ...told,
        deep_link: told.deep_link.replace(/^\//, `${caller.origin}/`), // The web platform stands at the sandbox's address too.
        read: told.create_time <= watcher.notificationsReadUntil,
      }))
      const last = Number(last_notif_id)
      const items = all.filter(({ notif_id }) => !last || notif_id < last).slice(0, Number(limit))
      return withPictures({ items, unread_count: all.filter(({ read }) => !read).length }, caller)
    },
    get_notification_system_settings: (_, world, caller) => watcherOf(world, userOf(world, caller)).flags,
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
  },
}
