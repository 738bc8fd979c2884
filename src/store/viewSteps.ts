export type Asked = { isRefresh?: boolean; canJoin?: boolean }

/** `failed` is why there is no answer. */
const idle = { loading: false, refreshing: false, failed: undefined as string | undefined }

export type State = {
  marks: typeof idle
  hasData: boolean
  /** What has been asked for and is not there yet. */
  awaits?: 'answer' | 'page'
  /** The end of the list was reached while a newer answer was on its way: its next page follows. */
  isPageOwed: boolean
  /** A poll wants a newer answer. */
  isOwed: boolean
  isInFront: boolean
  /** In a row, with nothing to show meanwhile. */
  failures: number
}
/** What is true of the view just now. `isRead`: somebody is reading the list further down, and would lose his place. */
type Now = State & { isOld: boolean; isRead: boolean }
/** What changes, and what is asked for. */
type Step = Partial<State> & { asks?: Asked }
export type End = { isPage: boolean; isDone: boolean; error: string }

export const newState = (hasData: boolean): State => ({
  marks: hasData ? idle : { ...idle, loading: true },
  hasData,
  isPageOwed: false,
  isOwed: false,
  isInFront: true,
  failures: 0,
})

/** Why a user is refused who is just being signed in. */
const signedOut = ['signed_out', 'error_authentication_required', 'error_token_expired']
const anyAnswer = { canJoin: true }
const nextPage = { isRefresh: false }

const ask = (asks: Asked, marks?: State['marks']): Step => ({
  asks,
  ...(marks && { marks }),
  awaits: asks === nextPage ? 'page' : 'answer',
  isOwed: false,
  isPageOwed: false,
})
/** Asks for a newer answer without a sign of it, where nobody loses his place by it. */
const freshen = ({ hasData, awaits, isInFront, isRead, isOld }: Now): Step =>
  hasData && !awaits && isInFront && !isRead && isOld ? ask(anyAnswer) : {}

/** How a view that shows the answer to a request goes on, whatever happens. */
export const steps = {
  open: (now: Now) => (now.hasData ? freshen(now) : ask(anyAnswer)),
  /** It may work now. The view goes on saying "failed" meanwhile: nobody wants to watch a spinner come and go. */
  wake: (now: Now) => (now.hasData ? freshen(now) : now.awaits ? {} : ask(anyAnswer)),
  show: (now: Now): Step => ({ isInFront: true, ...freshen({ ...now, isInFront: true }) }),
  hide: (): Step => ({ isInFront: false }),
  returnToTop: freshen,
  ask: () => ask({}, { ...idle, loading: true }),
  refresh: () => ask({}, { ...idle, refreshing: true }),
  renew: (now: Now): Step => ({ isOwed: true, ...freshen({ ...now, isInFront: true, isOld: true }) }),
  /** What was answered no longer holds, and an answer on its way may be from before the change. */
  outdate: (now: Now): Step =>
    now.awaits ? { ...ask({}), isPageOwed: now.awaits === 'page' } : freshen({ ...now, isOld: true }),
  more({ hasData, awaits, marks }: Now): Step {
    if (!hasData || marks.loading || marks.refreshing) return {}
    const loading = { ...idle, loading: true }
    return awaits ? { isPageOwed: true, marks: loading } : ask(nextPage, loading)
  },
  end({ hasData, awaits, isPageOwed, marks, failures }: Now, { isDone, isPage, error }: End): Step {
    const held = isDone ? { hasData: true, failures: 0 } : {}
    // Another view may have had the list begin anew: the page comes after that.
    const hasMissedPage = awaits === 'page' && isDone && !isPage
    if (isPageOwed || hasMissedPage) return { ...held, ...ask(nextPage) }
    const over = { ...held, awaits: undefined }
    if (isDone) return { ...over, marks: idle }
    const failed = { ...idle, failed: error }
    if (hasData) return marks.loading || marks.refreshing ? { ...over, marks: failed } : over
    // The token comes within the second: until then the view goes on loading.
    const isEarly = !failures && signedOut.includes(error)
    return { ...over, failures: failures + 1, marks: isEarly ? marks : failed }
  },
}
