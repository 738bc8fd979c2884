import type { ReactNode } from 'react'
import { View } from 'react-native'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useClasses } from '@/ui/theme/theme'

type Props = {
  title: string
  /** Why the input is not valid. */
  error?: string
  isFocused: boolean
  /** Buttons at the right of the title. */
  actions?: ReactNode
  children: ReactNode
}

/** The frame around one input of the send form. */
export function SendCard({ title, error, isFocused, actions, children }: Props) {
  const tw = useClasses()
  const border = isFocused ? 'border-accentPrimary' : error ? 'border-negativePrimary' : 'border-transparent'
  return (
    // 15 points of padding and 1 point of border make 16, the padding of other cards.
    <View style={tw(`p-[0.9375rem] rounded-xl border bg-card ${border}`)}>
      <View style={tw('flex-row items-center justify-between')}>
        <Text type={TextType.BodyMedium} label={title} twClassName="text-secondary" />
        {actions}
      </View>
      {children}
      {error ? <Text role="alert" type={TextType.BodySmall} label={error} twClassName="mt-3 text-negativePrimary" /> : null}
    </View>
  )
}
