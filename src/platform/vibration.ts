import { notificationAsync, NotificationFeedbackType } from 'expo-haptics'

/** Vibrates to signal an error, on phones that can. */
export const shake = () => void notificationAsync(NotificationFeedbackType.Error).catch(() => {})
