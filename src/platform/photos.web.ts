import type { Photos } from './photos.types'
import { simulator } from './simulator.web'

export const photos: Photos = {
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
