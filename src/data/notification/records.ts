// Times are Unix seconds.

/** Whether a kind of notification is delivered. */
export const NotificationFlag = { NORMAL: 1, SKIP: 2 } as const

export type NotificationRecord = {
  notif_id: number
  /** Text between <b> and </b> is bold. */
  title: string
  img_url: string
  img_thumbnail_url: string
  create_time: number
  read: boolean
  /** Opens a page of the app. */
  deep_link: string
}

type Flag = (typeof NotificationFlag)[keyof typeof NotificationFlag]
/** Which kinds of news about the service the user gets. */
export type NotificationSystemSettings = {
  new_token_notif_flag: Flag
  new_feature_notif_flag: Flag
  daily_notif_flag: Flag
  redeem_notif_flag: Flag
}
