import type { ImageRequireSource } from 'react-native'

/** Phones pick the density of a picture themselves. */
export const sharp = (source: ImageRequireSource) => source
