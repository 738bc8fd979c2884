import { hideToast } from '@/data/toast/slice'
import { useAppDispatch, useAppSelector } from '@/data/useAppSelector'
import { ToastMessage } from '@/ui/notices/ToastMessage'

export function Toasts() {
  const dispatch = useAppDispatch()
  const toast = useAppSelector((state) => state.toast)
  const { transaction } = toast
  const hide = () => void dispatch(hideToast())
  const open = async () => {
    hide()
    const { showActivity } = await import('@/screens/wallet/activity/showActivity')
    if (transaction) await showActivity(transaction)
  }
  return <ToastMessage toast={toast} onHide={hide} onPress={transaction && (() => void open())} />
}
