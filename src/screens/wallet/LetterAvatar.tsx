import { LinearGradient } from 'expo-linear-gradient'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { AppColors } from '@/ui/theme/palette'

/** The first letter of a name, in place of a missing picture. */
export const LetterAvatar = ({ name, size }: { name: string; size: number }) => (
  <LinearGradient
    aria-hidden
    colors={AppColors.letterLinear}
    style={{ width: size, height: size, borderRadius: size / 2, alignItems: 'center', justifyContent: 'center' }}
  >
    <Text
      type={size < 32 ? TextType.BodySmallBold : TextType.HeadingMedium}
      label={Array.from(name)[0]}
      style={{ color: AppColors.alwaysDarkPrimary }}
    />
  </LinearGradient>
)
