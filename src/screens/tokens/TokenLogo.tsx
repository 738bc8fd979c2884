import { tokenLogoSelector } from '@/data/general/selectors'
import { useAppSelector } from '@/data/useAppSelector'
import { GlobalTokenImage } from '@/ui/GlobalTokenImage'

/** The logo that the back end knows for a symbol. */
export const TokenLogo = ({ symbol, size }: { symbol: string; size?: number }) => (
  <GlobalTokenImage uri={useAppSelector((state) => tokenLogoSelector(state, symbol))} size={size} />
)
