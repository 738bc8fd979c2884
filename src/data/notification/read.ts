import { readerOf } from '@/data/readerOf'
import type { NotificationRecord } from './records'

export const readNotification = readerOf<NotificationRecord>()({
  title: '',
  img_url: '',
  img_thumbnail_url: '',
  create_time: 0,
  deep_link: '',
})
