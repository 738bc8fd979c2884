import { View } from 'react-native'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useClasses } from '@/ui/theme/theme'
import { Touchable } from '@/ui/press/Touchable'

type Props = {
  secret: string
  /** Position in the phrase, from 1. */
  indexSecret?: number
  /** Already picked, so it can no longer be pressed. */
  isSelected?: boolean
  onPress?: () => void
  /** What is behind the word. The word gets a background colour that stands out from it. */
  on?: 'card' | 'page'
}

/** One word of a secret phrase. */
export function SecretWord({ secret, indexSecret, isSelected = false, onPress, on = 'card' }: Props) {
  const tw = useClasses()
  const ground = on === 'card' ? 'bg-quiet' : 'bg-card'
  const style = tw(`h-10 px-3 flex-row items-center gap-1 rounded-lg ${ground}`)
  const content = (
    <>
      {indexSecret ? <Text type={TextType.BodyMedium} label={String(indexSecret)} twClassName="text-secondary" /> : null}
      <Text
        type={TextType.BodyLarge}
        label={secret}
        twClassName={isSelected ? 'text-bgDarkSecondary dark:text-bgSecondary' : ''}
      />
    </>
  )
  if (!onPress)
    return (
      <View role="listitem" style={style}>
        {content}
      </View>
    )
  return (
    <Touchable aria-label={secret} disabled={isSelected} onPress={onPress} style={style}>
      {content}
    </Touchable>
  )
}

export const wordRows = 'flex-row flex-wrap justify-center gap-2'
