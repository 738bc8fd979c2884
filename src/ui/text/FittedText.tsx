/** Text that shrinks to its width. On phones React Native's own `Text` can do that. */
export { Text as FittedText } from 'react-native'
