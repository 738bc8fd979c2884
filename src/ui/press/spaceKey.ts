import type { PressableProps } from 'react-native'

/** Phones press with a finger, and know by themselves what their keyboards do. */
export const spaceKey: PressableProps = {}
