import { hideToast } from '@/data/toast/slice'
import { useAppDispatch, useAppSelector } from '@/data/useAppSelector'
import { ToastMessage } from '@/ui/ToastMessage'

/** The one toast that any part of the app may show. */
export function Toasts() {
  const dispatch = useAppDispatch()
  const toast = useAppSelector((state) => state.toast)
  return <ToastMessage toast={toast} onHide={() => dispatch(hideToast())} />
}
