import { use } from 'react'

const RETRY_MS = 1000
const pieces: (() => Promise<unknown>)[] = []

/**
 * Code that the first view does without: `const usePanel = later(() => import('./Panel'))`, and in a component under a Suspense
 * `const { Panel } = usePanel()`. A phone has it in its bundle. A browser loads it behind the first view, and until there is a
 * connection. What is not for all comes to those alone who see it.
 */
export function later<Code>(load: () => Promise<Code>, { isForAll = true } = {}) {
  let code: Code | undefined
  let coming: Promise<Code> | undefined
  const bring = async (): Promise<Code> => {
    try {
      return (code = await load())
    } catch (failure) {
      if ((failure as Error).name !== 'AsyncRequireError') throw failure // The code itself has a fault.
      await new Promise((resolve) => setTimeout(resolve, RETRY_MS))
      return bring()
    }
  }
  const once = () => (coming ??= bring())
  if (isForAll) pieces.push(once)
  // What is there is drawn at once: even a promise that is fulfilled costs a turn, in which the place would be empty.
  return () => code ?? use(once())
}

/** Brings all of it, so that nobody has to wait for a page, and everything opens without a connection too. */
export function loadTheRest() {
  for (const bring of pieces) void bring()
}
