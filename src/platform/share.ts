import { Share } from 'react-native'
import type { ShareSheet } from './share.types'

export const shareSheet: ShareSheet = {
  text: async (message) => ((await Share.share({ message })).action === Share.dismissedAction ? 'dismissed' : 'shared'),
}
