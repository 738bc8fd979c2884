import { tellRefusal } from '@/data/toast/tellRefusal'
import type { Setting } from '@/store/setting'
import type { PartnerLink } from './records'
import { setPartnerLinkSettings } from './requests'
import { partnerLinkSelector } from './selectors'

/** What a chat gets. Its switch, scope and lists all change this one record. */
export const chatSetting: Setting<number, PartnerLink> = {
  stored: partnerLinkSelector,
  save: setPartnerLinkSettings,
  tellRefusal,
}
