import { Platform } from 'react-native'

// All heights are in points. Each part of the header includes the space above it.
const isIos = Platform.OS === 'ios'
export const BALANCE_HEIGHT = isIos ? 90 : 95
const NETWORK_BAR_HEIGHT = 52
const ACTIONS_HEIGHT = 126
const REMINDER_HEIGHT = 44
/** The row of titles, which stays when the rest of the header has scrolled away. */
export const TABS_HEIGHT = 48

const profile = BALANCE_HEIGHT + NETWORK_BAR_HEIGHT + 4
const whole = profile + ACTIONS_HEIGHT + (isIos ? 0 : 2)

/** The height of everything above the row of titles. */
export const heightOf = (isBackedUp: boolean) => (isBackedUp ? whole : whole + REMINDER_HEIGHT)
/** The scroll offsets at which balance and address are gone, and at which only the titles are left. */
export const stopsOf = (isBackedUp: boolean) => [profile, heightOf(isBackedUp)]
/**
 * The scroll offsets at which the page snaps into place. With the reminder to back up, the first one is smaller, so that all
 * action buttons stay visible.
 */
export const restsOf = (isBackedUp: boolean) => (isBackedUp ? stopsOf(true) : [profile - REMINDER_HEIGHT, heightOf(false)])
