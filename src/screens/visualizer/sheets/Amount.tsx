import type { ReactNode } from 'react'
import { View } from 'react-native'
import { formatMoved, numberWithCommas } from '@/i18n/numbers'
import { strings } from '@/i18n/strings'
import { TokenLogo } from '@/screens/tokens/TokenLogo'
import { SpreadRow } from '@/ui/cards/SpreadRow'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useClasses } from '@/ui/theme/theme'

const quiet = 'text-secondary'
export const tones = { in: 'text-positivePrimary', out: 'text-negativePrimary', quiet }

type Props = {
  title: string
  tone: keyof typeof tones
  /** Shown at the right end of the title's line. */
  aside?: ReactNode
  amount: number | undefined
  /** The token of the amount. Undefined for US dollars. */
  token?: string
  usd?: number
  averagePrice?: number
  format?: (value: number | undefined) => string
  /** Replaces the value in US dollars. */
  children?: ReactNode
}

/** An amount and its value in US dollars. */
export function Amount({ title, tone, aside, amount, token, usd, averagePrice, format = formatMoved, children }: Props) {
  const tw = useClasses()
  return (
    <View style={tw('py-3 gap-1')}>
      <SpreadRow>
        <Text type={TextType.BodySmall} label={title} twClassName={tones[tone]} />
        {aside}
      </SpreadRow>
      <SpreadRow>
        <View style={tw('flex-row items-center gap-1')}>
          <Text type={TextType.BodyLargeBold} label={amount === undefined ? '--' : format(amount)} />
          {token && <TokenLogo isName symbol={token} size={16} />}
        </View>
        {children ?? <Text type={TextType.BodyLarge} label={usd === undefined ? '--' : `$${format(usd)}`} />}
      </SpreadRow>
      {averagePrice ? (
        <SpreadRow>
          <Text type={TextType.BodySmall} label={strings('visualizer.avg_price')} twClassName={quiet} />
          <Text type={TextType.BodySmall} label={`$${numberWithCommas(averagePrice)}`} twClassName={quiet} />
        </SpreadRow>
      ) : null}
    </View>
  )
}
