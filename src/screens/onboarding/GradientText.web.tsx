import type { TextStyle } from 'react-native'
import { type GradientText as GradientTextView, gradient } from './GradientText.types'
import { Title } from './Title'

const painted = {
  color: 'transparent',
  backgroundImage: `linear-gradient(to right, ${gradient.join()})`,
  backgroundClip: 'text',
} as TextStyle

export const GradientText: GradientTextView = ({ label }) => <Title label={label} style={painted} />
