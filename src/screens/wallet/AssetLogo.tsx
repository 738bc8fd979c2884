import type { Asset } from '@/data/transaction/slice'
import { TokenLogo } from '@/screens/tokens/TokenLogo'
import { GlobalTokenImage } from '@/ui/pictures/GlobalTokenImage'

/** The logo of what somebody pays. That of a token belongs to its contract: anybody can give his own the sign of another. */
export const AssetLogo = ({ asset: { isNativeToken, symbol = '', image }, size }: { asset: Asset; size: number }) =>
  isNativeToken ? <TokenLogo symbol={symbol} size={size} /> : <GlobalTokenImage uri={image} size={size} />
