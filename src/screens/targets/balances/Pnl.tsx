import { useState } from 'react'
import { View } from 'react-native'
import type { TargetPnl } from '@/data/targets/records'
import { formatDisplayNum } from '@/i18n/numbers'
import { strings, type TextKey } from '@/i18n/strings'
import { shortDollars } from '@/screens/targets/shortDollars'
import { SubjectCard } from '@/screens/targets/page/SubjectCard'
import { Figure } from '@/screens/targets/page/Figure'
import { TabCards } from '@/screens/targets/page/TabCards'
import { TokenLogo } from '@/screens/tokens/TokenLogo'
import type { useRequest } from '@/store/useRequest'
import { Button } from '@/ui/press/Button'
import { Chip } from '@/ui/cards/Chip'
import { DashedDivider } from '@/ui/cards/Divider'
import { Text, useIsTight } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useClasses, useScreen } from '@/ui/theme/theme'
import { History } from './History'
import { PnlSheet } from './PnlSheet'

/** The widths of a token's logo and of the gap after it. */
const [LOGO, GAP] = [28, 8]

/** The profit and loss of an address or an entity. */
export function Pnl({ pnl, request }: { pnl: TargetPnl | undefined; request: ReturnType<typeof useRequest> }) {
  const tw = useClasses()
  const [isOpen, setIsOpen] = useState(false)
  const { total_pnl = 0, total_pnl_percentage: percent = 0, realized_pnl = 0, unrealized_pnl = 0 } = pnl ?? {}
  const { pnl_flow_array: history = [], pnl_token_dict = {} } = pnl ?? {}
  const tokens = Object.keys(pnl_token_dict)
  const isTight = useIsTight()
  const half = isTight ? undefined : tw('flex-1')
  const isEmpty = !history.length && !tokens.length && !total_pnl && !percent && !realized_pnl && !unrealized_pnl
  const figure = (key: TextKey, value: number) => (
    <Figure title={strings(key)} type={TextType.BodyXLargeBold} value={shortDollars(value)}>
      {key === 'address_page.total_pnL' && percent ? (
        <Chip
          shape="change"
          tone={percent > 0 ? 'positive' : 'negative'}
          label={`${percent > 0 ? '+' : '-'}${formatDisplayNum(Math.abs(percent))}%`}
        />
      ) : null}
    </Figure>
  )
  return (
    <TabCards request={request} isKnown={pnl !== undefined} isEmpty={isEmpty}>
      <SubjectCard>
        {figure('address_page.total_pnL', total_pnl)}
        <DashedDivider />
        <View style={isTight ? { gap: 12 } : tw('flex-row gap-4')}>
          <View style={half}>{figure('address_page.realized_pnl', realized_pnl)}</View>
          {!isTight && <DashedDivider type="VERTICAL" style={tw('h-12')} />}
          <View style={half}>{figure('address_page.unrealized_pnl', unrealized_pnl)}</View>
        </View>
        <DashedDivider />
        {tokens.length > 0 && (
          <>
            <Tokens tokens={tokens} />
            <DashedDivider />
          </>
        )}
        <Button
          title={strings('address_page.detail_by_token')}
          size="medium"
          tone="quiet"
          disabled={!tokens.length}
          onPress={() => setIsOpen(true)}
        />
        <Text type={TextType.BodySmall} label={strings('address_page.pnl_description')} twClassName="text-secondary" />
        {history.length > 0 && (
          <>
            <DashedDivider />
            <History title={strings('address_page.pnl_history')} page="profit" points={history} />
          </>
        )}
      </SubjectCard>
      <PnlSheet visible={isOpen} onClose={() => setIsOpen(false)} tokens={pnl_token_dict} />
    </TabCards>
  )
}

/** The logos of as many tokens as fit in one line, and the number of the others. */
function Tokens({ tokens }: { tokens: string[] }) {
  const tw = useClasses()
  const room = Math.min(9, Math.floor((useScreen().width - 64 + GAP) / (LOGO + GAP)))
  const hidden = tokens.length > room ? tokens.length - room + 1 : 0
  return (
    <View style={{ flexDirection: 'row', gap: GAP }}>
      {tokens.slice(0, tokens.length - hidden).map((symbol) => (
        <TokenLogo key={symbol} symbol={symbol} size={LOGO} />
      ))}
      {hidden > 0 && (
        <View style={tw('w-7 h-7 rounded-full items-center justify-center bg-inverse')}>
          <Text type={TextType.BodySmallBold} label={`+${hidden}`} twClassName="text-inverse" />
        </View>
      )}
    </View>
  )
}
