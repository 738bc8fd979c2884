import { type ImageRequireSource, PixelRatio } from 'react-native'

const density = Math.min(3, Math.ceil(PixelRatio.get()))

/** The browser build only refers to the 1x file of a picture, although sharper ones are there too. */
export function sharp(source: ImageRequireSource) {
  if (density === 1) return source
  // On the web, a picture source is an object with a URL and a size. Only on phones is it a number.
  const file = source as unknown as { uri: string; width: number; height: number }
  return { ...file, uri: file.uri.replace(/\.png$/, `@${density}x.png`) } as unknown as ImageRequireSource
}
