// Written by drawings/render.ts.
import { sharp } from '@/ui/pictures/sharp'

export const bitmaps = {
  DefaultAddressPageAvatar: { source: sharp(require('@/assets/icon/default-address-page-avatar.png')), width: 48, height: 48 },
  IconPresent: { source: sharp(require('@/assets/icon/icon-present.png')), width: 48, height: 48 },
  IconFillEmail: { source: sharp(require('@/assets/icon/icon-fill-email.png')), width: 40, height: 40 },
  IconVisualizerNodeMain1: { source: sharp(require('@/assets/icon/icon-visualizer-node-main1.png')), width: 24, height: 24 },
  IconVisualizerNodeMain2: { source: sharp(require('@/assets/icon/icon-visualizer-node-main2.png')), width: 24, height: 24 },
  IconVisualizerNodeMain3: { source: sharp(require('@/assets/icon/icon-visualizer-node-main3.png')), width: 24, height: 24 },
  IconVisualizerNodeMain4: { source: sharp(require('@/assets/icon/icon-visualizer-node-main4.png')), width: 24, height: 24 },
  IconVisualizerNodeMain5: { source: sharp(require('@/assets/icon/icon-visualizer-node-main5.png')), width: 24, height: 24 },
  IconColorWheel: { source: sharp(require('@/assets/icon/icon-color-wheel.png')), width: 40, height: 40 },
  IconFullColorVTRPoint: { source: sharp(require('@/assets/icon/icon-full-color-vtrpoint.png')), width: 32, height: 32 },
  IconTavrinPoint: { source: sharp(require('@/assets/icon/icon-full-color-vtrpoint.png')), width: 32, height: 32 },
  IconLineVTR: { source: sharp(require('@/assets/icon/icon-line-vtr.png')), width: 96, height: 96 },
  IconLogoTavrinSquare: { source: sharp(require('@/assets/icon/icon-logo-tavrin-square.png')), width: 64, height: 64 },
  LogoVantorel: { source: sharp(require('@/assets/icon/logo-vantorel.png')), width: 148, height: 28 },
  IconLogoVantorelPlatform: { source: sharp(require('@/assets/icon/icon-logo-vantorel-platform.png')), width: 204, height: 56 },
  IconMascot: { source: sharp(require('@/assets/icon/icon-mascot.png')), width: 128, height: 128 },
  IconRocket: { source: sharp(require('@/assets/icon/icon-rocket.png')), width: 96, height: 96 },
  IconAlien: { source: sharp(require('@/assets/icon/icon-alien.png')), width: 200, height: 200 },
  IconAstronaut: { source: sharp(require('@/assets/icon/icon-astronaut.png')), width: 200, height: 200 },
  IconSecuredWallet: { source: sharp(require('@/assets/icon/icon-secured-wallet.png')), width: 200, height: 200 },
  IconClaimReward: { source: sharp(require('@/assets/icon/icon-claim-reward.png')), width: 200, height: 200 },
}
