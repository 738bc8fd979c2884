// Written by drawings/render.ts.
import type { ImageRequireSource } from 'react-native'
import { sharp } from './sharp'

const sources = {
  get EmailConfirmedSuccessfully() {
    return sharp(require('@/assets/icon/ic-email-confimed-successfully.png'))
  },
  get EmailConfirmationCodeIncorrect() {
    return sharp(require('@/assets/icon/ic-email-confirmation-code-incorrect.png'))
  },
  get IconAppLogo() {
    return sharp(require('@/assets/icon/ic-app-logo.png'))
  },
  get IconTelegram() {
    return sharp(require('@/assets/icon/ic-telegram.png'))
  },
  get IconTwitter() {
    return sharp(require('@/assets/icon/ic-twitter.png'))
  },
  get IconDiscord() {
    return sharp(require('@/assets/icon/ic-discord.png'))
  },
  get ImageImportWallet() {
    return sharp(require('@/assets/icon/img-import-wallet.png'))
  },
  get IconAlertCircle() {
    return sharp(require('@/assets/icon/ic-alert-circle.png'))
  },
  get IconLabelCircle() {
    return sharp(require('@/assets/icon/ic-label-circle.png'))
  },
  get IconVisualizerCircle() {
    return sharp(require('@/assets/icon/ic-visualizer-circle.png'))
  },
  get IconFinderCircle() {
    return sharp(require('@/assets/icon/ic-finder-circle.png'))
  },
}
export const IconImages: Record<keyof typeof sources, ImageRequireSource> = sources
