import { AppRoute, type RouteParams } from '@/config/routes'
import { navigate } from '@/ui/navigation'

let settle: ((passcode?: string) => void) | undefined

/** Opens the lock screen. Resolves with the passcode that unlocked the wallet, or with undefined when the user has left. */
export function askPasscode(how: RouteParams['VerifyAccount']) {
  settle?.() // If another caller is still waiting for the passcode, it gets undefined.
  return new Promise<string | undefined>((resolve) => {
    settle = resolve
    navigate(AppRoute.VERIFY_ACCOUNT, how)
  })
}

/** Resolves `askPasscode`. Only the first call counts, because leaving the lock screen calls this again. */
export function answerLock(passcode?: string) {
  settle?.(passcode)
  settle = undefined
}
