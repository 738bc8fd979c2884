import { strings } from '@/i18n/strings'
import { PlaceholderSheet } from '@/screens/placeholder/PlaceholderSheet'

/** Takes a code that is worth points: `askInSheet(PromotionCodeSheet)`. */
export const PromotionCodeSheet = () => <PlaceholderSheet title={strings('claim_reward.claim_credit')} />
