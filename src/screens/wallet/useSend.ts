import { AppRoute } from '@/config/routes'
import { setScannedRecipient, setSelectedToken } from '@/data/transaction/slice'
import type { Asset } from '@/data/transaction/slice'
import { useAppDispatch, useAppSelector } from '@/data/useAppSelector'
import { isPasscodeChangedSelector } from '@/data/wallet/selectors'
import { asOwner } from '@/screens/lock/asOwner'
import { ifStayed } from '@/ui/ifStayed'
import { navigate } from '@/ui/navigation'

/** Who still has the built-in passcode is asked for one of his own before he goes on. */
export function useRequireOwnPasscode() {
  const hasOwn = useAppSelector(isPasscodeChangedSelector)
  return () => {
    if (!hasOwn) navigate(AppRoute.CHANGE_PASSCODE)
  }
}

/** Opens the send screen on a token, or on the coin, for whom a scanned text names. */
export function useSend() {
  const dispatch = useAppDispatch()
  const askForPasscode = useRequireOwnPasscode()
  return (token?: Asset, scanned?: string) => {
    dispatch(setSelectedToken(token))
    dispatch(setScannedRecipient(scanned))
    const open = ifStayed(() => {
      navigate(AppRoute.SEND_TOKEN)
      askForPasscode()
    })
    void asOwner(open, 'forShow')
  }
}
