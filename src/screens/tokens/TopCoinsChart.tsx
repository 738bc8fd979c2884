import { type ColorValue, View } from 'react-native'
import { AppRoute } from '@/config/routes'
import { formatNumberK } from '@/i18n/numbers'
import { navigate } from '@/ui/navigation'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useClasses } from '@/ui/theme/theme'
import { Touchable } from '@/ui/press/Touchable'
import { RankingWithNumber } from './RankingWithNumber'
import { TokenLogo } from './TokenLogo'

type Props = { coins: { token: string; value: number }[]; color: ColorValue }

/** The height of a row, enough for a touch target. */
const ROW = 44

/** Tokens in the order of the back end, each with a bar for its amount in US dollars. */
export function TopCoinsChart({ coins, color }: Props) {
  const tw = useClasses()
  const most = Math.max(...coins.map(({ value }) => value))
  const symbols = coins.map(({ token }) => token).join('\n')
  return coins.map(({ token, value }, index) => (
    <Touchable
      key={`${token}_${index}`}
      onPress={() => navigate(AppRoute.TOKEN_PAGE, { name: token })}
      style={[tw('flex-row items-center px-4 gap-2'), { height: ROW }]}
    >
      <RankingWithNumber number={index + 1} />
      <TokenLogo symbol={token} />
      <View style={tw('shrink max-w-1/2')}>
        {/* An invisible text of all symbols makes this column as wide as the longest symbol in every row. */}
        <Text aria-hidden label={symbols} style={{ height: 0, opacity: 0, overflow: 'hidden' }} />
        <Text label={token} numberOfLines={1} />
      </View>
      <View style={tw('flex-1 min-w-6 rounded bg-quiet')}>
        <View
          style={{
            width: `${most > 0 ? Math.max((100 * value) / most, 0.5) : 0.5}%`,
            height: 20,
            borderRadius: 4,
            backgroundColor: color,
          }}
        />
      </View>
      <Text
        type={TextType.BodyMediumBold}
        label={`$${formatNumberK(value, 2)}`}
        numberOfLines={1}
        adjustsFontSizeToFit
        twClassName="text-right"
        style={{ width: 80 }}
      />
    </Touchable>
  ))
}
