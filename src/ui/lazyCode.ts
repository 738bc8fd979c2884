import { use } from 'react'

const RETRY_MS = 1000
const loaders: (() => Promise<unknown>)[] = []

/**
 * Loads code that the first screen does not need: `const usePanel = later(() => import('./Panel'))`, then `const { Panel } =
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
      if ((failure as Error).name !== 'AsyncRequireError') throw failure // The module itself threw an error.
      await new Promise((resolve) => setTimeout(resolve, RETRY_MS))
      return loadWithRetry()
    }
  }
  const start = () => (loading ??= loadWithRetry())
  if (isForAll) loaders.push(start)
  // Loaded code is returned directly: `use` suspends once even for a fulfilled promise, which would leave a gap for a moment.
  return () => code ?? use(start())
}

/** Loads all of this code in advance, so that pages open without a wait, and also offline. */
export function preloadCode() {
  for (const start of loaders) void start()
}
