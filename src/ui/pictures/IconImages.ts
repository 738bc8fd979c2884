// Written by drawings/render.ts.
import type { ImageRequireSource } from 'react-native'
import { sharp } from './sharp'

const sources = {
  EmailConfirmedSuccessfully: sharp(require('@/assets/icon/ic-email-confimed-successfully.png')),
  EmailConfirmationCodeIncorrect: sharp(require('@/assets/icon/ic-email-confirmation-code-incorrect.png')),
  IconAppLogo: sharp(require('@/assets/icon/ic-app-logo.png')),
  IconTelegram: sharp(require('@/assets/icon/ic-telegram.png')),
  IconTwitter: sharp(require('@/assets/icon/ic-twitter.png')),
  IconDiscord: sharp(require('@/assets/icon/ic-discord.png')),
  ImageImportWallet: sharp(require('@/assets/icon/img-import-wallet.png')),
  IconAlertCircle: sharp(require('@/assets/icon/ic-alert-circle.png')),
  IconLabelCircle: sharp(require('@/assets/icon/ic-label-circle.png')),
  IconVisualizerCircle: sharp(require('@/assets/icon/ic-visualizer-circle.png')),
  IconFinderCircle: sharp(require('@/assets/icon/ic-finder-circle.png')),
}
export const IconImages: Record<keyof typeof sources, ImageRequireSource> = sources
