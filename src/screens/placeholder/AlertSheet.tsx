import { hideOnchainAlertModal } from '@/data/ui/slice'
import { useAppDispatch, useAppSelector } from '@/data/useAppSelector'
import { strings } from '@/i18n/strings'
import { Sheet } from '@/ui/sheets/Sheet'
import { Text } from '@/ui/Text'

/** Stands where an alert will be set and changed, and says what that sheet would be given. */
export function AlertSheet() {
  const dispatch = useAppDispatch()
  const { isShowOnchainAlertModal, onchainAlertType, onchainAlertData, isEditOnchainAlert } = useAppSelector((state) => state.ui)
  const given = { type: onchainAlertType, isEdit: isEditOnchainAlert, data: onchainAlertData }
  return (
    <Sheet
      visible={isShowOnchainAlertModal}
      onClose={() => dispatch(hideOnchainAlertModal())}
      title={strings(isEditOnchainAlert ? 'notification.edit_alert' : 'notification.set_alert')}
    >
      <Text>{JSON.stringify(given, null, 2)}</Text>
    </Sheet>
  )
}
