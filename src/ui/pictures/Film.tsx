import LottieView from 'lottie-react-native'
import { useReducedMotion } from 'react-native-reanimated'
import { type Film as FilmView, stillFrame } from './Film.types'

export const Film: FilmView = ({ film, size }) => {
  const isStill = useReducedMotion()
  const motion = isStill ? { progress: stillFrame / film.op } : { autoPlay: true, loop: true }
  return <LottieView source={film} style={{ width: size, height: size, flexShrink: 1 }} {...motion} />
}
