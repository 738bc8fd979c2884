/** Which chat a link leads to; none while its code has not been used in one. */
export const PartnerLinkType = { UNKNOWN: 0, TELEGRAM: 1, DISCORD: 2 } as const
/** The alerts of which tokens go to a chat: of all, of those on its whitelist, or of all but those on its blacklist. */
export const PartnerLinkSetting = { ALL: 1, WHITELIST: 2, BLACKLIST: 3 } as const

/** A chat that gets the user's alerts, or the code that will link one. */
export type PartnerLink = {
  link_id: number
  link_type: (typeof PartnerLinkType)[keyof typeof PartnerLinkType]
  /** Empty while no chat is linked. */
  chat_name: string
  /** Opens the chat; may be empty. */
  chat_link: string
  /** What the user gives the bot in the chat. */
  code: string
  mute: 0 | 1
  setting: (typeof PartnerLinkSetting)[keyof typeof PartnerLinkSetting]
  /** Symbols with commas between them. */
  whitelist: string
  blacklist: string
}
