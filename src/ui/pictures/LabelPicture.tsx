import { Image } from './Image'
import { TagContainer } from '@/ui/cards/TagContainer'

type Props = {
  logo_url?: string
  /** The colour, such as "color_#F5222D". Black by default. */
  icon?: string
  isEntity?: boolean
  size?: number
}

/** The round picture of a label or an entity: its logo, or a tag or folder icon on its colour. */
export const LabelPicture = ({ logo_url, icon, isEntity = false, size = 24 }: Props) => (
  <Image
    isTrusted
    isSmallImage
    uri={logo_url}
    placeholder={
      <TagContainer
        icon={isEntity ? 'IconFillFolder' : 'IconFillTag'}
        iconColor={icon || '#000000'}
        iconSize={Math.round(0.58 * size)}
        style={{ width: size, height: size }}
      />
    }
    style={{ width: size, height: size, borderRadius: size / 2 }}
  />
)
