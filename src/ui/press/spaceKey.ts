import type { PressableProps } from 'react-native'

/** Phones handle hardware keyboards themselves. Only the web version needs this. */
export const spaceKey: PressableProps = {}
