import * as SplashScreen from 'expo-splash-screen'
import type { Splash } from './splash.types'

SplashScreen.preventAutoHideAsync().catch(() => {}) // Fails when it has gone already.

SplashScreen.setOptions({ duration: 300, fade: true }) // It may have another colour than the first view.

export const splash: Splash = { hide: () => SplashScreen.hide() }
