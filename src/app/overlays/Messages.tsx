import { hideToast } from '@/data/toast/slice'
import { hideComingSoon } from '@/data/ui/slice'
import { useAppDispatch, useAppSelector } from '@/data/useAppSelector'
import { ComingSoonModal } from '@/ui/sheets/ComingSoonModal'
import { ToastMessage } from '@/ui/ToastMessage'

export function Toasts() {
  const dispatch = useAppDispatch()
  return <ToastMessage toast={useAppSelector((state) => state.toast)} onHide={() => dispatch(hideToast())} />
}

export function ComingSoon() {
  const dispatch = useAppDispatch()
  return (
    <ComingSoonModal visible={useAppSelector((state) => state.ui.isShowComingSoon)} onClose={() => dispatch(hideComingSoon())} />
  )
}
