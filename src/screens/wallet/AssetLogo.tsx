import type { Asset } from '@/data/transaction/slice'
import { TokenLogo } from '@/screens/tokens/TokenLogo'
import { GlobalTokenImage } from '@/ui/pictures/GlobalTokenImage'

/** The logo of a coin or token. A token's logo is never looked up by its symbol, which any other token can copy. */
export const AssetLogo = ({ asset: { isNativeToken, symbol = '', image }, size }: { asset: Asset; size: number }) =>
  isNativeToken ? <TokenLogo symbol={symbol} size={size} /> : <GlobalTokenImage uri={image} size={size} />
