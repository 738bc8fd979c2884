import { strings } from '@/i18n/strings'
import { type DappQuestion, DappSheet } from './DappSheet'
import { Owner } from './Owner'

export const ConnectSheet = (question: DappQuestion) => (
  <DappSheet
    {...question}
    heading={strings('injected.connect_to_this_site')}
    text={strings('injected.connect_to_this_site_content')}
    cancelTitle={strings('injected.cancel')}
    confirmTitle={strings('injected.connect')}
  >
    <Owner />
  </DappSheet>
)
