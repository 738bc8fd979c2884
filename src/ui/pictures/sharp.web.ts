import { type ImageRequireSource, PixelRatio } from 'react-native'

const density = Math.min(3, Math.ceil(PixelRatio.get()))

/** The browser build knows only a picture's coarsest file, though the finer ones lie beside it. */
export function sharp(source: ImageRequireSource) {
  if (density === 1) return source
  // Here a picture is its address and size; only phones give it a number.
  const file = source as unknown as { uri: string; width: number; height: number }
  return { ...file, uri: file.uri.replace(/\.png$/, `@${density}x.png`) } as unknown as ImageRequireSource
}
