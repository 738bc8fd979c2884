import { isEqual } from 'es-toolkit'
import { useContext, useLayoutEffect, useRef } from 'react'
import { Asked } from '@/ui/sheets/control'

/**
 * Tells whether a form is still the same after a request. Given `const press = useIsUnchanged(content)`, call `const isSame =
 * press()` before the request and `isSame()` after it. That returns false if the form has closed or the user has changed it, so
 * that no new input is lost. `useSubmit` does this for all forms.
 */
export function useIsUnchanged(content: unknown) {
  const { visible = true } = useContext(Asked)
  const form = useRef<{ content: unknown }>(undefined)
  useLayoutEffect(() => {
    if (visible) form.current = { content } // While a sheet slides out, its form is still mounted but no longer counts.
    return () => void (form.current = undefined)
  })
  return () => {
    const sent = form.current
    return () => sent !== undefined && form.current !== undefined && isEqual(form.current.content, sent.content)
  }
}
