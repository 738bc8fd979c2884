import { Images } from '@/ui/pictures/Images'
import { AppColors } from './palette'

/** The colours of both modes by what they are for, and the picture behind a whole screen. */
export const ThemeColor = {
  dark: {
    iconPrimary: AppColors.contentDarkPrimary,
    iconSecondary: AppColors.contentDarkSecondary,
    iconThird: AppColors.white,
    iconWhiteBlack: AppColors.white,
    iconBackgound: AppColors.bgIconDark,
    iconInversePrimary: AppColors.contentDarkInversePrimary,
    linePrimary: AppColors.lineDarkPrimary,
    lineSecondary: AppColors.lineDarkSecondary,
    contentPrimary: AppColors.contentDarkPrimary,
    contentSecondary: AppColors.contentDarkSecondary,
    bgPrimary: AppColors.bgDarkPrimary,
    bgSecondary: AppColors.bgDarkSecondary,
    contentTertiary: AppColors.contentDarkTertiary,
    accentPrimary: AppColors.accentPrimary,
    bgCardBase: AppColors.bgDarkCardBase,
    criticalPrimary: AppColors.criticalPrimary,
    imgBgScreen: Images.imgBgDarkScreen,
  },
  light: {
    iconPrimary: AppColors.contentPrimary,
    iconSecondary: AppColors.contentSecondary,
    iconThird: AppColors.contentPrimary,
    iconWhiteBlack: AppColors.black,
    iconBackgound: AppColors.bgIcon,
    iconInversePrimary: AppColors.contentInversePrimary,
    linePrimary: AppColors.linePrimary,
    lineSecondary: AppColors.lineSecondary,
    contentPrimary: AppColors.contentPrimary,
    contentSecondary: AppColors.contentSecondary,
    bgPrimary: AppColors.bgPrimary,
    bgSecondary: AppColors.bgSecondary,
    contentTertiary: AppColors.contentTertiary,
    accentPrimary: AppColors.accentPrimary,
    bgCardBase: AppColors.bgCardBase,
    criticalPrimary: AppColors.criticalStrongPrimary,
    imgBgScreen: Images.imgBgLightScreen,
  },
}
