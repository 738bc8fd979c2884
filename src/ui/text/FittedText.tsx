/** A text that shrinks to its width: on a phone the toolkit's own text does it. */
export { Text as FittedText } from 'react-native'
