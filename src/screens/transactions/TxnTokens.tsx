import type { ReactNode } from 'react'
import type { OnchainTransaction, TokenMoves } from '@/data/targets/records'
import { formatDisplayNum } from '@/i18n/numbers'
import { TokenLogo } from '@/screens/tokens/TokenLogo'
import { Chip } from '@/ui/cards/Chip'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'

/** The tokens that a transaction has moved. In a swap a plus or minus sign marks what was received or sent. */
export function TxnTokens({ tokens }: Pick<OnchainTransaction, 'tokens'>): ReactNode {
  const moves = Object.entries(tokens)
  const isSwap =
    moves.length > 1 && moves.some(([, { in_amount }]) => in_amount) && moves.some(([, { out_amount }]) => out_amount)
  return moves.map(([symbol, moved]) => <TxnToken key={symbol} symbol={symbol} moved={moved} isSigned={isSwap} />)
}

function TxnToken({ symbol, moved, isSigned }: { symbol: string; moved: TokenMoves[string]; isSigned: boolean }) {
  const { in_amount, out_amount = 0 } = moved
  const sign = in_amount ? (
    <Text type={TextType.BodySmall} label="+" twClassName="text-positivePrimary" />
  ) : (
    <Text type={TextType.BodySmall} label="-" twClassName="text-negativePrimary" />
  )
  return (
    <Chip label={formatDisplayNum(in_amount || out_amount)} before={isSigned && sign}>
      <TokenLogo isName symbol={symbol} size={14} />
    </Chip>
  )
}
