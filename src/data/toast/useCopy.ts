import { ToastTypes } from '@/config/toastTypes'
import { useAppDispatch } from '@/data/useAppSelector'
import { strings } from '@/i18n/strings'
import { clipboard } from '@/platform/clipboard'
import { showToastMessage } from './slice'

/** Puts a text on the clipboard, and says so. A browser may refuse; then nothing is said. */
export function useCopy(put = clipboard.copy) {
  const dispatch = useAppDispatch()
  return (text: string) => {
    const say = () => dispatch(showToastMessage({ type: ToastTypes.NEUTRAL, message: strings('toast_message.copied') }))
    put(text).then(say, () => {})
  }
}
