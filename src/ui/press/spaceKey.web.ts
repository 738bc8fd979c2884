import type { KeyboardEvent } from 'react'
import type { PressableProps } from 'react-native'

const pressed = ['checkbox', 'radio', 'switch', 'tab']

/** In browsers the space bar presses only buttons. On a checkbox or a switch it would scroll the page. */
export const spaceKey = {
  onKeyDown(event: KeyboardEvent<HTMLElement>) {
    const { key, repeat, target, currentTarget } = event
    if (key !== ' ' || target !== currentTarget || !pressed.includes(currentTarget.getAttribute('role') ?? '')) return
    event.preventDefault()
    if (!repeat) currentTarget.click()
  },
} as object as PressableProps
