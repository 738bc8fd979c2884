import type { RootState } from '@/data/state'
import { tellRefusal } from '@/data/toast/tellRefusal'
import type { Setting } from '@/store/setting'
import type { OnchainAlertMethod } from './records'
import { toggleOnchainAlertMethod } from './requests'
import { onchainAlertMethodsSelector } from './selectors'

/** Turns one way to deliver alerts on or off. Its id is an `OnchainAlertMethodType`. */
export const methodSetting: Setting<number, OnchainAlertMethod> = {
  stored: (state: RootState, method) => onchainAlertMethodsSelector(state)?.[method],
  save: toggleOnchainAlertMethod,
  tellRefusal,
}
