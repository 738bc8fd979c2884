import type { ReactNode } from 'react'
import { SpreadRow } from '@/ui/cards/SpreadRow'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useClasses } from '@/ui/theme/theme'

export function CardTitle({ title, children }: { title: string; children?: ReactNode }) {
  const tw = useClasses()
  return (
    <SpreadRow style={[tw('px-4 pt-3'), { minHeight: 44 }]}>
      <Text role="heading" type={TextType.HeadingMedium} label={title} twClassName="shrink" />
      {children}
    </SpreadRow>
  )
}
