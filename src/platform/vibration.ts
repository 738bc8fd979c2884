import { notificationAsync, NotificationFeedbackType } from 'expo-haptics'

/** Tells the hand that something was refused. A phone that cannot shake stays still. */
export const shake = () => void notificationAsync(NotificationFeedbackType.Error).catch(() => {})
