import { ToastTypes } from '@/config/toastTypes'
import { useAppDispatch } from '@/data/useAppSelector'
import { strings } from '@/i18n/strings'
import { clipboard } from '@/platform/clipboard'
import { showToastMessage } from './slice'

/** Copies a text and shows a toast. If the browser refuses access to the clipboard, no toast appears. */
export function useCopy(copy = clipboard.copy) {
  const dispatch = useAppDispatch()
  return (text: string) => {
    const confirm = () => dispatch(showToastMessage({ type: ToastTypes.NEUTRAL, message: strings('toast_message.copied') }))
    copy(text).then(confirm, () => {})
  }
}
