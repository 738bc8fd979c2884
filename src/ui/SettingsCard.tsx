import { Children, Fragment, type ReactNode } from 'react'
import { View } from 'react-native'
import { DashedDivider } from './Divider'
import { Text } from './Text'
import { TextType } from './TextType'
import { useClasses } from './theme/theme'

/** Settings of one subject, with a line between their rows. */
export function SettingsCard({ title, children }: { title?: string; children: ReactNode }) {
  const tw = useClasses()
  return (
    <View style={tw('px-4 rounded-xl bg-bgPrimary dark:bg-bgDarkPrimary')}>
      {title ? (
        <Text
          role="heading"
          type={TextType.BodyMediumSemiBold}
          label={title}
          twClassName="mt-3 mb-1 text-contentSecondary dark:text-contentDarkSecondary"
        />
      ) : null}
      {Children.toArray(children).map((row, place) => (
        <Fragment key={place}>
          {place > 0 && <DashedDivider />}
          {row}
        </Fragment>
      ))}
    </View>
  )
}
