import { Platform } from 'react-native'

// Points. Each part of the header counts with the room above it.
const isIos = Platform.OS === 'ios'
export const BALANCE_HEIGHT = isIos ? 90 : 95
const PLACE_HEIGHT = 52
const ACTIONS_HEIGHT = 126
const REMINDER_HEIGHT = 44
/** The row of titles, which stays when the rest of the header has gone. */
export const TABS_HEIGHT = 48

const profile = BALANCE_HEIGHT + PLACE_HEIGHT + 4
const whole = profile + ACTIONS_HEIGHT + (isIos ? 0 : 2)

/** What stands above the row of titles. */
export const heightOf = (isBackedUp: boolean) => (isBackedUp ? whole : whole + REMINDER_HEIGHT)
/** Where balance and address have gone, and where all has gone but the titles. */
export const stopsOf = (isBackedUp: boolean) => [profile, heightOf(isBackedUp)]
/** Where the page rests: with the reminder, it has to show less of itself for the actions to be whole. */
export const restsOf = (isBackedUp: boolean) => (isBackedUp ? stopsOf(true) : [profile - REMINDER_HEIGHT, heightOf(false)])
