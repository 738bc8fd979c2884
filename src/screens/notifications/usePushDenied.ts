import { useCallback, useState } from 'react'
import { push } from '@/platform/push'
import { useFront } from '@/store/front'

/** Whether the user has forbidden notifications, which he may change while the app is away. Until that is known, he has not. */
export function usePushDenied() {
  const [isDenied, setDenied] = useState(false)
  useFront(
    useCallback((isThere) => {
      if (isThere) void push.isDenied().then(setDenied)
    }, []),
  )
  return isDenied
}
