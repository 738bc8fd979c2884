import { strings } from '@/i18n/strings'
import { PlaceholderSheet } from '@/screens/placeholder/PlaceholderSheet'

/** The selected account, with the way to its key and its phrase: `askInSheet(AccountSettings)`. */
export const AccountSettings = () => <PlaceholderSheet title={strings('account.wallet_setting')} />
