import type { DataUri } from './dataUri.types'

export const dataUri: DataUri = (bytes, type) =>
  new Promise((resolve, reject) => {
    const reader = new FileReader()
    reader.onload = () => resolve(reader.result as string)
    reader.onerror = () => reject(new Error('The file cannot be read.'))
    reader.readAsDataURL(new Blob([new Uint8Array(bytes)], { type }))
  })
