import type { Photos } from './photos.types'
import { simulator } from './simulator.web'

/** The longest side of a cropped picture, in pixels. */
const MAX_SIDE = 1024

/** A drawn landscape, in a different colour for each photo. */
const photo = (i: number) =>
  `data:image/svg+xml,${encodeURIComponent(`<svg xmlns="http://www.w3.org/2000/svg" width="1200" height="900" viewBox="0 0 12 9">
    <rect width="12" height="9" fill="hsl(${i * 47} 70% 80%)"/><circle cx="9" cy="2.5" r="1.2" fill="#FFF3C4"/>
    <path d="M0 6 Q3 3 6 6 T12 5 V9 H0Z" fill="hsl(${i * 47} 45% 50%)"/><path d="M0 8 Q4 5 12 8 V9 H0Z" fill="hsl(${i * 47} 50% 35%)"/>
  </svg>`)}`

/** A file dialog replaces the phone's camera and photo picker. */
const openFile = () =>
  new Promise<string | undefined>((resolve) => {
    const input = Object.assign(document.createElement('input'), { type: 'file', accept: 'image/*' })
    input.onchange = () => resolve(input.files?.[0] && URL.createObjectURL(input.files[0]))
    input.oncancel = () => resolve(undefined)
    input.click()
  })

export const photos: Photos = {
  access: async () => simulator.get('photoAccess'),
  list: async (start, count) => Array.from({ length: simulator.get('photos') }, (_, i) => photo(i)).slice(start, start + count),
  pick: openFile,
  take: async () => (simulator.get('camera') === 'granted' ? openFile() : undefined),
  async cut(uri, part) {
    const picture = Object.assign(new Image(), { src: uri })
    await picture.decode()
    const [width, height] = [part.width * picture.naturalWidth, part.height * picture.naturalHeight]
    const scale = Math.min(1, MAX_SIDE / width)
    const canvas = Object.assign(document.createElement('canvas'), { width: width * scale, height: height * scale })
    const [x, y] = [part.x * picture.naturalWidth, part.y * picture.naturalHeight]
    canvas.getContext('2d')!.drawImage(picture, x, y, width, height, 0, 0, canvas.width, canvas.height)
    const file = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, 'image/png'))
    return URL.createObjectURL(file!)
  },
  async load(url) {
    const response = await fetch(url)
    if (!response.ok) throw new Error(`The picture cannot be had: ${response.status}`)
    return URL.createObjectURL(await response.blob())
  },
  async save(file) {
    Object.assign(document.createElement('a'), { href: file, download: 'picture' }).click()
    return true
  },
  async share(file) {
    simulator.events.push({ service: 'share', name: 'picture', data: { file } })
    return true
  },
}
