import type { ConfigContext, ExpoConfig } from 'expo/config'
import { readSettings } from './src/config/readSettings.ts'

// The last piece of the application id tells the running app which flavour it is.
const isProduction = process.env.APP_FLAVOUR === 'prod'
const flavour = isProduction ? 'prod' : 'dev'
const suffix = isProduction ? '' : '.dev'
const id = `network.vantorel.app${suffix}`

const pageColours = { light: '#F6F6FC', dark: '#121721' }
const accent = '#3D6DFC'

const cameraPermission = 'The camera reads QR codes of addresses and connections, and takes your profile picture.'
const photosPermission = 'Choose one of your photos as your profile picture.'

const face = (name: string) => `./node_modules/@expo-google-fonts/inter/${name}/Inter_${name}.ttf`
const faces = [
  { fontFamily: 'Inter', path: face('400Regular'), weight: 400 },
  { fontFamily: 'Inter-Bold', path: face('700Bold'), weight: 700 },
  { fontFamily: 'Inter-ExtraBold', path: face('800ExtraBold'), weight: 800 },
]

export default ({ config }: ConfigContext): ExpoConfig => {
  const settings = readSettings(process.env) // Stops the build when a setting is missing.
  // Links to the web platform open in the app, under either of its domains.
  const platform = isProduction
    ? [settings.PLATFORM_HOST, settings.OTHER_PLATFORM_HOST]
    : [settings.TEST_PLATFORM_HOST, settings.TEST_OTHER_PLATFORM_HOST]
  const hosts = platform.map((host) => host.replace(/^https?:\/\//, '').replace(/:\d+$/, ''))

  return {
    ...config,
    name: isProduction ? 'Vantorel' : 'Vantorel Dev',
    slug: 'vantorel',
    version: '1.0.0',
    scheme: ['vantorel', 'wc'],
    icon: './assets/icon.png',
    orientation: 'portrait',
    userInterfaceStyle: 'automatic',
    runtimeVersion: { policy: 'fingerprint' },
    ios: {
      bundleIdentifier: id,
      associatedDomains: hosts.map((host) => `applinks:${host}`),
      googleServicesFile: `./config/GoogleService-Info.${flavour}.plist`,
      entitlements: { 'com.apple.security.application-groups': [`group.network.vantorel${suffix}`] },
      infoPlist: {
        NSFaceIDUsageDescription: 'Face ID unlocks your wallet and confirms what you send.',
        // Charts and graphs turn the screen, which iOS allows only to the orientations named here.
        UISupportedInterfaceOrientations: ['Portrait', 'LandscapeLeft', 'LandscapeRight'].map(
          (name) => `UIInterfaceOrientation${name}`,
        ),
      },
    },
    android: {
      package: id,
      blockedPermissions: isProduction ? ['android.permission.SYSTEM_ALERT_WINDOW'] : [], // Only React Native's own debugging draws over other apps.
      allowBackup: false, // Otherwise Android copies the wallet's data to the user's cloud.
      googleServicesFile: `./config/google-services.${flavour}.json`,
      adaptiveIcon: {
        foregroundImage: './assets/icon-front.png',
        monochromeImage: './assets/icon-front.png',
        backgroundColor: accent,
      },
      intentFilters: [
        {
          action: 'VIEW',
          autoVerify: true,
          data: hosts.map((host) => ({ scheme: 'https', host })),
          category: ['BROWSABLE', 'DEFAULT'],
        },
      ],
    },
    web: { bundler: 'metro', output: 'single', favicon: './assets/icon.png' },
    plugins: [
      './plugins/withFirebaseStart.ts',
      './plugins/withSiteViews.ts',
      [
        'onesignal-expo-plugin',
        { mode: isProduction ? 'production' : 'development', smallIcons: ['./assets/notify.png'], smallIconAccentColor: accent },
      ],
      '@sentry/react-native/expo',
      ['@react-native-firebase/app', { ios: { disableSPM: true } }],
      '@react-native-firebase/analytics',
      // Firebase on iOS takes static frameworks alone, and only without Swift packages.
      [
        'expo-build-properties',
        { ios: { useFrameworks: 'static', forceStaticLinking: ['RNFBApp', 'RNFBAnalytics', 'RNFBRemoteConfig'] } },
      ],
      [
        'expo-splash-screen',
        {
          image: './assets/splash.png',
          imageWidth: 140,
          backgroundColor: pageColours.light,
          dark: { image: './assets/splash.png', backgroundColor: pageColours.dark },
        },
      ],
      ['expo-camera', { cameraPermission, microphonePermission: false, recordAudioAndroid: false }],
      [
        'expo-image-picker',
        {
          photosPermission,
          cameraPermission,
          microphonePermission: false,
        },
      ],
      [
        'expo-media-library',
        {
          savePhotosPermission: 'Pictures that you save go to your photos.',
          photosPermission,
          granularPermissions: ['photo'],
        },
      ],
      [
        'expo-font',
        {
          ios: { fonts: faces.map(({ path }) => path) },
          android: { fonts: faces.map(({ fontFamily, ...definition }) => ({ fontFamily, fontDefinitions: [definition] })) },
        },
      ],
      ['expo-screen-orientation', { initialOrientation: 'PORTRAIT_UP' }],
      'expo-localization',
      'react-native-quick-crypto',
    ],
    experiments: {
      reactCompiler: true,
      chunking: { mode: 'granular' }, // Otherwise a browser would load at the start whatever two later pieces share.
    },
  }
}
