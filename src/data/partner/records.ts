/** The kind of chat that a link leads to. UNKNOWN until its code has been used in a chat. */
export const PartnerLinkType = { UNKNOWN: 0, TELEGRAM: 1, DISCORD: 2 } as const
/** Which alerts a chat gets: for all tokens, for those on its whitelist, or for all but those on its blacklist. */
export const PartnerLinkSetting = { ALL: 1, WHITELIST: 2, BLACKLIST: 3 } as const

/** A chat that receives the user's alerts, or a code that will link one. */
export type PartnerLink = {
  link_id: number
  link_type: (typeof PartnerLinkType)[keyof typeof PartnerLinkType]
  /** Empty while no chat is linked. */
  chat_name: string
  /** Opens the chat; may be empty. */
  chat_link: string
  /** The user sends this code to the bot in the chat. */
  code: string
  mute: 0 | 1
  setting: (typeof PartnerLinkSetting)[keyof typeof PartnerLinkSetting]
  /** Symbols, separated by commas. */
  whitelist: string
  blacklist: string
}
