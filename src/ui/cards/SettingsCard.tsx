import { Children, Fragment, type ReactNode } from 'react'
import { View } from 'react-native'
import { DashedDivider, Divider } from './Divider'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useClasses } from '@/ui/theme/theme'

type Props = {
  title?: string
  /** For a page that has the same background as cards: this card gets another colour. */
  isOnWhite?: boolean
  children: ReactNode
}

/** A group of settings, with lines between the rows. */
export function SettingsCard({ title, isOnWhite, children }: Props) {
  const tw = useClasses()
  const surface = isOnWhite ? 'bg-quiet' : 'bg-card'
  return (
    <View style={tw(`px-4 rounded-xl overflow-hidden ${surface}`)}>
      {title ? (
        <Text role="heading" type={TextType.BodyMediumSemiBold} label={title} twClassName="mt-3 mb-1 text-secondary" />
      ) : null}
      {Children.toArray(children).map((row, index) => (
        <Fragment key={index}>
          {index > 0 && (isOnWhite ? <Divider width="auto" marginX={-16} /> : <DashedDivider />)}
          {row}
        </Fragment>
      ))}
    </View>
  )
}
