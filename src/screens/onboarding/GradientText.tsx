import MaskedView from '@react-native-masked-view/masked-view'
import { LinearGradient } from 'expo-linear-gradient'
import type { ComponentType, ReactElement } from 'react'
import type { ViewProps } from 'react-native'
import { type GradientText as GradientTextView, gradient } from './GradientText.types'
import { Title } from './Title'

// The library's types for `MaskedView` do not fit this version of React Native.
const Masked = MaskedView as unknown as ComponentType<ViewProps & { maskElement: ReactElement }>

export const GradientText: GradientTextView = ({ label }) => (
  <Masked maskElement={<Title label={label} />}>
    <LinearGradient colors={gradient} start={{ x: 0, y: 0 }} end={{ x: 1, y: 0 }}>
      {/* Invisible. It only gives the gradient the size of the text. */}
      <Title label={label} style={{ opacity: 0 }} />
    </LinearGradient>
  </Masked>
)
