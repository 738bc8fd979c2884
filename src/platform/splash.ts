import * as SplashScreen from 'expo-splash-screen'
import type { Splash } from './splash.types'

SplashScreen.preventAutoHideAsync().catch(() => {}) // Rejects when the splash screen is already hidden.

SplashScreen.setOptions({ duration: 300, fade: true }) // A fade, because the first view may have another colour.

export const splash: Splash = { hide: () => SplashScreen.hide() }
