// A phone's build holds the fonts; a browser must fetch them.
import { Inter_400Regular } from '@expo-google-fonts/inter/400Regular'
import { Inter_700Bold } from '@expo-google-fonts/inter/700Bold'
import { Inter_800ExtraBold } from '@expo-google-fonts/inter/800ExtraBold'

/** A browser knows a file by its address, where phones give it a number. */
function loadFace(name: string, file: number, weight: string) {
  const face = new FontFace(name, `url(${file})`, { weight, display: 'block' }) // Texts don't change their width before the user's eyes.
  document.fonts.add(face)
  queueMicrotask(() => void face.load()) // index.ts says why not at once.
}
loadFace('Inter', Inter_400Regular, '400')
loadFace('Inter-Bold', Inter_700Bold, '700')
loadFace('Inter-ExtraBold', Inter_800ExtraBold, '800')

// Safari has no such thing.
globalThis.requestIdleCallback ??= (work) => Number(setTimeout(work, 50))
globalThis.cancelIdleCallback ??= clearTimeout
