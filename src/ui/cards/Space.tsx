import { View } from 'react-native'

/** Empty space of exactly this size. Between many items, use `gap`. */
export const Space = ({ height = 0, width = 0 }: { height?: number; width?: number }) => <View style={{ height, width }} />
