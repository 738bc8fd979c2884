import { strings } from '@/i18n/strings'
import { PlaceholderSheet } from '@/screens/placeholder/PlaceholderSheet'
import type { Question } from '@/ui/sheets/askInSheet'

type Props = Question<void> & {
  /** Of the friend whose link the user has followed. */
  code: string
}

/** Claims a friend's invitation, and tells what it brings: `askInSheet(ReferralCodeSheet, { code })`. */
export const ReferralCodeSheet = ({ code }: Props) => (
  <PlaceholderSheet title={strings('beta_version.referral_code')} given={{ code }} />
)
