import { base64 } from '@scure/base'

/** The bytes of the picture in a data URI, as on-chain NFTs have it. Empty for any other URL. */
export function bytesOfDataUri(address: string) {
  const [, isBase64, data = ''] = /^data:image\/[\w.+-]+(?:;(?!base64)[^;,]*)*(;base64)?,([^]*)$/i.exec(address) ?? []
  if (isBase64) return base64.decode(decodeURIComponent(data))
  // Many data URIs contain a bare "%" or other unescaped characters, which `decodeURIComponent` would reject.
  return new TextEncoder().encode(data.replace(/%[0-9a-f]{2}(?:%[0-9a-f]{2})*/gi, decodeURIComponent))
}
