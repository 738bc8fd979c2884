// A phone's build contains the fonts. A browser has to load them.
import { Inter_400Regular } from '@expo-google-fonts/inter/400Regular'
import { Inter_700Bold } from '@expo-google-fonts/inter/700Bold'
import { Inter_800ExtraBold } from '@expo-google-fonts/inter/800ExtraBold'

/** In a browser, an imported file is its URL. On phones it is a number, as its type says. */
function loadFace(name: string, file: number, weight: string) {
  const face = new FontFace(name, `url(${file})`, { weight, display: 'block' }) // 'block' hides the text until the font is there, so that its width does not change visibly.
  document.fonts.add(face)
  queueMicrotask(() => void face.load()) // Not while the script itself runs: index.ts explains why.
}
loadFace('Inter', Inter_400Regular, '400')
loadFace('Inter-Bold', Inter_700Bold, '700')
loadFace('Inter-ExtraBold', Inter_800ExtraBold, '800')

// Safari lacks it.
globalThis.requestIdleCallback ??= (work) => Number(setTimeout(work, 50))
globalThis.cancelIdleCallback ??= clearTimeout
