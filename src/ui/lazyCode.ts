import { use } from 'react'

const RETRY_MS = 1000
const loaders: (() => Promise<unknown>)[] = []

/**
 * Loads code that the first screen does not need: `const usePanel = lazyCode(() => import('./Panel'))`, then `const { Panel } =
 * usePanel()` in a component under a Suspense. Phones have the code in their bundle. Browsers download it after the first render,
 * and retry until they are online. With `isForAll: false` it is loaded only when a component first needs it.
 */
export function lazyCode<Code>(load: () => Promise<Code>, { isForAll = true } = {}) {
  let code: Code | undefined
  let loading: Promise<Code> | undefined
  const loadWithRetry = async (): Promise<Code> => {
    try {
      return (code = await load())
    } catch (failure) {
      // Unless the download has failed, the error comes from the module itself, and a retry would not help.
      if ((failure as Error).name !== 'AsyncRequireError') throw failure
      await new Promise((resolve) => setTimeout(resolve, RETRY_MS))
      return loadWithRetry()
    }
  }
  const start = () => (loading ??= loadWithRetry())
  if (isForAll) loaders.push(start)
  // Loaded code is returned directly: `use` suspends once even for a fulfilled promise, which would leave a gap for a moment.
  return () => code ?? use(start())
}

/**
 * Loads the code of all `lazyCode` calls in advance, except those with `isForAll: false`. Pages then open at once, also offline.
 */
export function preloadCode() {
  for (const start of loaders) void start()
}
