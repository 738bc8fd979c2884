import { settings } from './settings'

/** Our channels on social media. */
export const SOCIAL_MEDIAS = [
  { name: 'Telegram', icon: 'IconTelegram', link: settings.TELEGRAM_URL },
  { name: 'Twitter', icon: 'IconTwitter', link: settings.TWITTER_URL },
  { name: 'Discord', icon: 'IconDiscord', link: settings.DISCORD_URL },
] as const

/** The bot that posts alerts in the Telegram groups it is added to. */
export const TELEGRAM_ALERT_BOT = '@vtrai_bot'
