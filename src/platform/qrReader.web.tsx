import { useEffect, useEffectEvent, useRef, useState, useSyncExternalStore } from 'react'
import { View } from 'react-native'
import type { QrReaderProps } from './qrReader.types'
import { simulator } from './simulator.web'

const PERIOD_MS = 200

/** Reads codes with the computer's camera, if there is one, and those that a test passes to `simulator.scan(text)`. */
export function QrReader({ onRead, denied, style, children }: QrReaderProps) {
  const video = useRef<HTMLVideoElement>(null)
  const [isRefused, setIsRefused] = useState(false)
  const camera = useSyncExternalStore(
    (listener) => simulator.watch('camera', listener),
    () => simulator.get('camera'),
  )
  const isDenied = camera !== 'granted' || isRefused

  const read = useEffectEvent((text: string) => onRead(text))
  useEffect(() => simulator.watch('code', (code) => code && read(code.text)), [])
  useEffect(() => {
    if (isDenied) return undefined
    let isOver = false
    let end = () => {}
    const look = async () => {
      const stream = await navigator.mediaDevices.getUserMedia({ video: { facingMode: 'environment' } })
      end = () => stream.getTracks().forEach((track) => track.stop())
      const { default: decode } = await import('qr/decode.js')
      const picture = video.current
      if (isOver || !picture) return end()
      picture.srcObject = stream
      const canvas = document.createElement('canvas')
      const context = canvas.getContext('2d', { willReadFrequently: true })!
      while (!isOver) {
        await new Promise((resolve) => setTimeout(resolve, PERIOD_MS))
        const { videoWidth: width, videoHeight: height } = picture
        if (!width || isOver) continue
        Object.assign(canvas, { width, height })
        context.drawImage(picture, 0, 0)
        try {
          read(decode(context.getImageData(0, 0, width, height)))
        } catch {} // `decode` throws when there is no code in the picture.
      }
    }
    look().catch((failure: Error) => setIsRefused(failure.name === 'NotAllowedError')) // Other errors mean there is no camera.
    return () => {
      isOver = true
      end()
    }
  }, [isDenied])

  if (isDenied) return denied
  return (
    <View style={style}>
      <video
        ref={video}
        autoPlay
        muted
        playsInline
        style={{ position: 'absolute', width: '100%', height: '100%', objectFit: 'cover' }}
      />
      {children}
    </View>
  )
}
