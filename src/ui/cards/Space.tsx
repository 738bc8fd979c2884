import { View } from 'react-native'

/** Empty room of exactly this size. Between many things `gap` is shorter. */
export const Space = ({ height = 0, width = 0 }: { height?: number; width?: number }) => <View style={{ height, width }} />
