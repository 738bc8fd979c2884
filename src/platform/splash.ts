import * as SplashScreen from 'expo-splash-screen'
import type { Splash } from './splash.types'

SplashScreen.preventAutoHideAsync().catch(() => {}) // Fails when it has gone already.

export const splash: Splash = { hide: () => SplashScreen.hide() }
