import { useEffect, useLayoutEffect, useRef } from 'react'
import { type HostInstance, StyleSheet, Text, type TextProps } from 'react-native'

/** A line of text that shrinks to its width. */
export function FittedText(props: TextProps) {
  const text = useRef<HostInstance>(null)
  const { fontSize = 14 } = StyleSheet.flatten(props.style) ?? {}
  const minSize = fontSize * (props.minimumFontScale ?? 0) || 1

  // Measures only when the text or its size has changed, because that makes the browser lay out the page.
  const fitted = useRef('')
  useLayoutEffect(() => {
    const wanted = [fontSize, minSize, (text.current as unknown as HTMLElement).textContent].join()
    if (wanted !== fitted.current) fit(text.current, fontSize, minSize)
    fitted.current = wanted
  })
  useEffect(() => {
    const refit = () => {
      if (text.current) fit(text.current, fontSize, minSize) // The text may have been unmounted a moment ago.
    }
    const observer = new ResizeObserver(refit)
    observer.observe((text.current as unknown as HTMLElement).parentElement!)
    document.fonts.addEventListener('loadingdone', refit)
    return () => {
      observer.disconnect()
      document.fonts.removeEventListener('loadingdone', refit)
    }
  }, [fontSize, minSize])

  return <Text {...props} ref={text} />
}

/** Sets a font size only if the text does not fit, because the browser lays out the page again after each change. */
function fit(text: HostInstance | null, fontSize: number, minSize: number) {
  const element = text as unknown as HTMLElement
  const style = getComputedStyle(element)
  const setSize = (size: number) => (element.style.fontSize = `${size}px`)
  if (parseFloat(style.fontSize) !== fontSize) setSize(fontSize)
  const room = element.getBoundingClientRect().width - parseFloat(style.paddingLeft) - parseFloat(style.paddingRight)
  const words = document.createRange()
  words.selectNodeContents(element)
  // The width of a text is not exactly proportional to its font size, so this may take two rounds.
  for (let size = fontSize, width; size > minSize && (width = words.getBoundingClientRect().width) > room; setSize(size))
    size = Math.max(minSize, (size * 0.99 * room) / width)
}
