import { AppRoute } from '@/config/routes'
import { setScannedRecipient, setSelectedToken } from '@/data/transaction/slice'
import type { Asset } from '@/data/transaction/slice'
import { useAppDispatch, useAppSelector } from '@/data/useAppSelector'
import { isPasscodeChangedSelector } from '@/data/wallet/selectors'
import { asOwner } from '@/screens/lock/asOwner'
import { ifStayed } from '@/ui/ifStayed'
import { navigate } from '@/ui/navigation'

/** Returns a function that opens the passcode page for users who have not set a passcode of their own. */
export function useRequireOwnPasscode() {
  const hasOwn = useAppSelector(isPasscodeChangedSelector)
  return () => {
    if (!hasOwn) navigate(AppRoute.CHANGE_PASSCODE)
  }
}

/**
 * Returns a function that opens the send screen, for a token or else for the chain's coin. A scanned text can name the recipient.
 */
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
