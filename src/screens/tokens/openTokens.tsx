import { View } from 'react-native'
import { AppRoute, type RouteParams } from '@/config/routes'
import { strings } from '@/i18n/strings'
import { toLowerCaseEquals } from '@/lib/address'
import { DashedDivider } from '@/ui/cards/Divider'
import { Icon } from '@/ui/icons/Icon'
import { navigate, navigationRef } from '@/ui/navigation'
import { askInSheet, type Question } from '@/ui/sheets/askInSheet'
import { Sheet } from '@/ui/sheets/Sheet'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useAppColor, useClasses } from '@/ui/theme/theme'
import { Touchable } from '@/ui/press/Touchable'
import { TokenLogo } from './TokenLogo'

/** Opens the page of a token. A sheet lists the tokens first if there are several, or if the page of the only one is in front. */
export async function openTokens(symbols: string[]) {
  const [only, ...others] = symbols
  const name = others.length || isInFront(only) ? await askInSheet(TokensSheet, { symbols }) : only
  if (name) navigate(AppRoute.TOKEN_PAGE, { name })
}

function isInFront(symbol?: string) {
  const route = navigationRef.getCurrentRoute()
  if (route?.name !== AppRoute.TOKEN_PAGE) return false
  return toLowerCaseEquals((route.params as RouteParams['TOKEN_PAGE']).name, symbol)
}

function TokensSheet({ symbols, answer }: Question<string> & { symbols: string[] }) {
  const tw = useClasses()
  const { iconSecondary } = useAppColor()
  return (
    <Sheet title={strings('token_monitor.title')} style={tw('pt-0')}>
      {symbols.map((symbol, index) => (
        <View key={index}>
          {index > 0 && <DashedDivider />}
          <Touchable onPress={() => answer(symbol)} style={tw('h-12 flex-row items-center gap-3')}>
            <TokenLogo symbol={symbol} />
            <Text type={TextType.BodyMediumBold} label={symbol} twClassName="flex-1" />
            <Icon name="IconArrowRight" color={iconSecondary} />
          </Touchable>
        </View>
      ))}
    </Sheet>
  )
}
