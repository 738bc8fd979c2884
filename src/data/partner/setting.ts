import { tellRefusal } from '@/data/toast/tellRefusal'
import type { Setting } from '@/store/setting'
import type { PartnerLink } from './records'
import { setPartnerLinkSettings } from './requests'
import { partnerLinkSelector } from './selectors'

/** The settings of one chat. All controls on its card change this one record. */
export const chatSetting: Setting<number, PartnerLink> = {
  stored: partnerLinkSelector,
  save: setPartnerLinkSettings,
  tellRefusal,
}
