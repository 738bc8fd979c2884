// A phone's build holds the fonts; a browser must fetch them.
import { Inter_400Regular } from '@expo-google-fonts/inter/400Regular'
import { Inter_700Bold } from '@expo-google-fonts/inter/700Bold'
import { Inter_800ExtraBold } from '@expo-google-fonts/inter/800ExtraBold'
import { FontDisplay, loadAsync } from 'expo-font'

const display = FontDisplay.BLOCK // Texts don't change their width before the user's eyes.

void loadAsync({
  Inter: { uri: Inter_400Regular, weight: 400, display },
  'Inter-Bold': { uri: Inter_700Bold, weight: 700, display },
  'Inter-ExtraBold': { uri: Inter_800ExtraBold, weight: 800, display },
})

// Safari has no such thing.
globalThis.requestIdleCallback ??= (work) => Number(setTimeout(work, 50))
globalThis.cancelIdleCallback ??= clearTimeout
