export type Asked = { isRefresh?: boolean; canJoin?: boolean }

/** What the view shows of its request. `failed` is the error code. */
const idle = { loading: false, refreshing: false, failed: undefined as string | undefined }

export type State = {
  marks: typeof idle
  hasData: boolean
  /** What the running request is for. */
  awaits?: 'answer' | 'page'
  /** The user reached the end of the list while a newer answer was loading. The next page is requested after it. */
  isPageOwed: boolean
  /** A poll wants a newer answer, which has not been requested yet. */
  isOwed: boolean
  isInFront: boolean
  /** Failed requests in a row while the view has no data. */
  failures: number
}
/** The state when an event happens. `isRead`: the user has scrolled down the list, and would lose their place if it changed. */
type Now = State & { isOld: boolean; isRead: boolean }
/** The fields that change, and the request to make, if any. */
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

/** Errors that a request gets while the user is still being signed in. A view does not show the first one. */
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
/** Refreshes stale data without a spinner, unless the view is hidden or the user has scrolled down. */
const freshen = ({ hasData, awaits, isInFront, isRead, isOld }: Now): Step =>
  hasData && !awaits && isInFront && !isRead && isOld ? ask(anyAnswer) : {}

/** What a view does on each event. */
export const steps = {
  open: (now: Now) => (now.hasData ? freshen(now) : ask(anyAnswer)),
  /**
   * Retries, since requests may work again. The view keeps showing its error meanwhile, or a spinner would flicker with each
   * attempt.
   */
  wake: (now: Now) => (now.hasData ? freshen(now) : now.awaits ? {} : ask(anyAnswer)),
  show: (now: Now): Step => ({ isInFront: true, ...freshen({ ...now, isInFront: true }) }),
  hide: (): Step => ({ isInFront: false }),
  returnToTop: freshen,
  ask: () => ask({}, { ...idle, loading: true }),
  refresh: () => ask({}, { ...idle, refreshing: true }),
  renew: (now: Now): Step => ({ isOwed: true, ...freshen({ ...now, isInFront: true, isOld: true }) }),
  /** A change has made the data stale. An answer on its way may be from before the change, so it is requested again. */
  outdate: (now: Now): Step =>
    now.awaits ? { ...ask({}), isPageOwed: now.awaits === 'page' } : freshen({ ...now, isOld: true }),
  more({ hasData, awaits, marks }: Now): Step {
    if (!hasData || marks.loading || marks.refreshing) return {}
    const loading = { ...idle, loading: true }
    return awaits ? { isPageOwed: true, marks: loading } : ask(nextPage, loading)
  },
  end({ hasData, awaits, isPageOwed, marks, failures }: Now, { isDone, isPage, error }: End): Step {
    const received = isDone ? { hasData: true, failures: 0 } : {}
    // The refresh of another view has replaced the request for the next page, so it is made again.
    const hasMissedPage = awaits === 'page' && isDone && !isPage
    if (isPageOwed || hasMissedPage) return { ...received, ...ask(nextPage) }
    const ended = { ...received, awaits: undefined }
    if (isDone) return { ...ended, marks: idle }
    const failed = { ...idle, failed: error }
    if (hasData) return marks.loading || marks.refreshing ? { ...ended, marks: failed } : ended
    // The access token arrives within a second, so the view keeps loading after the first refusal.
    const isEarly = !failures && signedOut.includes(error)
    return { ...ended, failures: failures + 1, marks: isEarly ? marks : failed }
  },
}
