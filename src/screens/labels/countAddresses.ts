import { strings } from '@/i18n/strings'

/** "1 address", "12 addresses". */
export const countAddresses = (number: number) =>
  number === 1 ? strings('notification.one_address') : strings('notification.many_addresses', { number })
