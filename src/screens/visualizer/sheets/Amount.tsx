import type { ReactNode } from 'react'
import { View } from 'react-native'
import { formatNumberK, numberWithCommas } from '@/i18n/numbers'
import { strings } from '@/i18n/strings'
import { TokenLogo } from '@/screens/tokens/TokenLogo'
import { Text } from '@/ui/Text'
import { TextType } from '@/ui/TextType'
import { useClasses } from '@/ui/theme/theme'

const quiet = 'text-secondary'
export const tones = { in: 'text-positivePrimary', out: 'text-negativePrimary', quiet }

type Props = {
  title: string
  tone: keyof typeof tones
  /** Behind the title, at the right end. */
  aside?: ReactNode
  amount: number | undefined
  /** The token that is counted; money without it. */
  token?: string
  usd?: number
  averagePrice?: number
  format?: (value: number | undefined) => string
  /** In place of the worth in US dollars. */
  children?: ReactNode
}

/** How much of something, and what it is worth. */
export function Amount({ title, tone, aside, amount, token, usd, averagePrice, format = formatNumberK, children }: Props) {
  const tw = useClasses()
  const row = tw('flex-row items-center justify-between')
  return (
    <View style={tw('py-3 gap-1')}>
      <View style={row}>
        <Text type={TextType.BodySmall} label={title} twClassName={tones[tone]} />
        {aside}
      </View>
      <View style={row}>
        <View style={tw('flex-row items-center gap-1')}>
          <Text type={TextType.BodyLargeBold} label={amount === undefined ? '--' : format(amount)} />
          {token && <TokenLogo isName symbol={token} size={16} />}
        </View>
        {children ?? <Text type={TextType.BodyLarge} label={usd === undefined ? '--' : `$${format(usd)}`} />}
      </View>
      {averagePrice ? (
        <View style={row}>
          <Text type={TextType.BodySmall} label={strings('visualizer.avg_price')} twClassName={quiet} />
          <Text type={TextType.BodySmall} label={`$${numberWithCommas(averagePrice)}`} twClassName={quiet} />
        </View>
      ) : null}
    </View>
  )
}
