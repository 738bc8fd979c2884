import { settings } from './settings'

/** Where users talk to the makers and to one another. */
export const SOCIAL_MEDIAS = [
  { name: 'Telegram', icon: 'IconTelegram', link: settings.TELEGRAM_URL },
  { name: 'Twitter', icon: 'IconTwitter', link: settings.TWITTER_URL },
  { name: 'Discord', icon: 'IconDiscord', link: settings.DISCORD_URL },
] as const

/** Brings alerts to the Telegram groups that it is added to. */
export const TELEGRAM_ALERT_BOT = '@vtrai_bot'
