import type { ReactNode } from 'react'
import { Icon } from '@/ui/icons/Icon'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useAppColor, useClasses } from '@/ui/theme/theme'
import { Touchable } from '@/ui/press/Touchable'

type Props = {
  title: string
  /** The chosen value, as a text or a component. */
  children: ReactNode
  /** Removes the filter. */
  onPress: () => void
  disabled?: boolean
}

/** An active filter. Pressing it removes the filter. */
export function FilterChip({ title, children, onPress, disabled }: Props) {
  const tw = useClasses()
  const { iconSecondary } = useAppColor()
  return (
    <Touchable
      disabled={disabled}
      onPress={onPress}
      style={tw('shrink h-6 px-2 flex-row items-center gap-1 border rounded-full border-line')}
    >
      <Text type={TextType.BodySmall} label={`${title}:`} twClassName="text-secondary" />
      {typeof children === 'string' ? <Text type={TextType.BodySmall} label={children} numberOfLines={1} /> : children}
      {!disabled && <Icon name="IconFillXmarkCircle" size={14} color={iconSecondary} />}
    </Touchable>
  )
}
