import type { ReactNode } from 'react'
import { Icon } from '@/ui/icons/Icon'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useAppColor, useClasses } from '@/ui/theme/theme'
import { Touchable } from '@/ui/press/Touchable'

type Props = {
  title: string
  /** What is chosen, as a text or drawn. */
  children: ReactNode
  /** Ends the filter. */
  onPress: () => void
  disabled?: boolean
}

/** A filter that holds. A press takes it away. */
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
