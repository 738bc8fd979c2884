import { Image } from '@/ui/pictures/Image'

/** The pictures of a signal, one under the other. */
export const MediaView = ({ urls }: { urls: string[] }) =>
  urls.map((url, index) => <Image key={index} uri={url} resizeMode="contain" style={{ aspectRatio: 4 / 3, borderRadius: 8 }} />)
