import type { IconName } from '@/ui/icons/Icon'

const icons: Record<string, IconName> = {
  check_in: 'IconFillCheckmarkCircle',
  login: 'IconFillCheckmarkCircle',
  news: 'IconNewsPaper',
  signal: 'IconFillPost',
  like: 'Icon3DHeart',
  avatar: 'IconFillFaceSmile',
  email: 'IconFillMail',
  username: 'IconFillNameTag',
  telegram: 'IconTelegram',
  visualizer: 'IconFillVisualizer',
  alert: 'IconFullColorFillBell',
  wallet: 'IconFillShield',
  transaction: 'IconFillBill',
}

/** The icon that "icon://news" names; undefined when `icon` is the URL of a picture. */
export function questIcon(icon: string): IconName | undefined {
  const [, name] = icon.split('icon://')
  if (name === undefined) return undefined
  return Object.hasOwn(icons, name) ? icons[name] : 'IconFillCheckmarkCircle'
}
