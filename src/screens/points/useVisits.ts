import { useCallback, useRef, useState } from 'react'
import { useFront } from '@/store/front'

/** How often the page has come to the front, for what is done at each visit; 0 before it is seen. */
export function useVisits() {
  const wasThere = useRef(false)
  const [visits, setVisits] = useState(0)
  const look = useCallback((isThere: boolean) => {
    if (isThere && !wasThere.current) setVisits((count) => count + 1)
    wasThere.current = isThere
  }, [])
  useFront(look)
  return visits
}
