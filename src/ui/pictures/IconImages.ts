// Written by drawings/render.ts.
import type { ImageRequireSource } from 'react-native'

const sources = {
  EmailConfirmedSuccessfully: require('@/assets/icon/ic-email-confimed-successfully.png'),
  EmailConfirmationCodeIncorrect: require('@/assets/icon/ic-email-confirmation-code-incorrect.png'),
  IconAppLogo: require('@/assets/icon/ic-app-logo.png'),
  IconTelegram: require('@/assets/icon/ic-telegram.png'),
  IconTwitter: require('@/assets/icon/ic-twitter.png'),
  IconDiscord: require('@/assets/icon/ic-discord.png'),
  ImageImportWallet: require('@/assets/icon/img-import-wallet.png'),
  IconAlertCircle: require('@/assets/icon/ic-alert-circle.png'),
  IconLabelCircle: require('@/assets/icon/ic-label-circle.png'),
  IconVisualizerCircle: require('@/assets/icon/ic-visualizer-circle.png'),
  IconFinderCircle: require('@/assets/icon/ic-finder-circle.png'),
}
export const IconImages: Record<keyof typeof sources, ImageRequireSource> = sources
