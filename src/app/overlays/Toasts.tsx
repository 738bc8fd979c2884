import { hideToast } from '@/data/toast/slice'
import { useAppDispatch, useAppSelector } from '@/data/useAppSelector'
import { ToastMessage } from '@/ui/ToastMessage'

export function Toasts() {
  const dispatch = useAppDispatch()
  return <ToastMessage toast={useAppSelector((state) => state.toast)} onHide={() => dispatch(hideToast())} />
}
