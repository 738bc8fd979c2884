import { mapValues } from 'es-toolkit'
import type { ConfigContext, ExpoConfig } from 'expo/config'
import { permissions } from './config/permissions.ts'
import { readNativeSettings, readSettings } from './src/config/readSettings.ts'

// The last piece of the application id tells the running app which flavour it is.
const isProduction = process.env.APP_FLAVOUR === 'prod'
const flavour = isProduction ? 'prod' : 'dev'
const suffix = isProduction ? '' : '.dev'
const id = `network.vantorel.app${suffix}`

/** Higher with each release: the stores take a number once, and the back end names the lowest one that still runs. */
const build = 1

const pageColours = { light: '#F6F6FC', dark: '#121721' }
const accent = '#3D6DFC'

/** By these, analytics would follow people from app to app. */
const advertising = [
  'com.google.android.gms.permission.AD_ID',
  'android.permission.ACCESS_ADSERVICES_AD_ID',
  'android.permission.ACCESS_ADSERVICES_ATTRIBUTION',
]

const face = (name: string) => `./node_modules/@expo-google-fonts/inter/${name}/Inter_${name}.ttf`
const faces = [
  { fontFamily: 'Inter', path: face('400Regular'), weight: 400 },
  { fontFamily: 'Inter-Bold', path: face('700Bold'), weight: 700 },
  { fontFamily: 'Inter-ExtraBold', path: face('800ExtraBold'), weight: 800 },
]
/** Others slant the upright ones. An iPhone would show any face of the family. */
const slantedFaces = [face('400Regular_Italic'), face('800ExtraBold_Italic')]

export default ({ config }: ConfigContext): ExpoConfig => {
  const settings = readSettings(process.env) // Stops the build when a setting is missing.
  const { appleTeamId, updateCertificate } = readNativeSettings(process.env, isProduction)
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
    // The system's own words, such as those of its menus, come in these languages too.
    locales: mapValues(permissions, (ios) => ({ ios })),
    runtimeVersion: { policy: 'fingerprint' },
    // The running app asks for new code by itself. Only where the last one crashes at the start, the system does.
    updates: {
      url: settings.UPDATE_URL,
      checkAutomatically: 'ON_ERROR_RECOVERY',
      // It runs only what the holder of the key has signed, whatever the server sends.
      ...(updateCertificate && {
        codeSigningCertificate: updateCertificate,
        codeSigningMetadata: { keyid: 'main', alg: 'rsa-v1_5-sha256' },
      }),
    },
    ios: {
      appleTeamId,
      bundleIdentifier: id,
      buildNumber: String(build),
      associatedDomains: hosts.map((host) => `applinks:${host}`),
      googleServicesFile: `./config/GoogleService-Info.${flavour}.plist`,
      entitlements: { 'com.apple.security.application-groups': [`group.network.vantorel${suffix}`] },
      infoPlist: {
        ...permissions.en,
        OneSignal_suppress_launch_urls: true, // push.ts opens them, once the app is there to hear of it.
        // Charts and graphs turn the screen, which iOS allows only to the orientations named here.
        UISupportedInterfaceOrientations: ['Portrait', 'LandscapeLeft', 'LandscapeRight'].map(
          (name) => `UIInterfaceOrientation${name}`,
        ),
      },
    },
    android: {
      package: id,
      versionCode: build,
      blockedPermissions: [
        ...advertising,
        'android.permission.RECORD_AUDIO',
        // The Play Store refuses these two for a single picture: the system's own picker hands it over without them.
        'android.permission.READ_MEDIA_IMAGES',
        'android.permission.READ_MEDIA_VISUAL_USER_SELECTED',
        ...(isProduction ? ['android.permission.SYSTEM_ALERT_WINDOW'] : []), // Only React Native's own debugging draws over other apps.
      ],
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
      './plugins/withExtensionFirst.ts', // The first one here has the last word.
      ['./plugins/withOwnTools.ts', { flavour }],
      './plugins/withOwnPackages.ts',
      './plugins/withNewestLink.ts',
      ...(isProduction ? ['./plugins/withoutOverlays.ts'] : []), // React Native's own debugging draws over the app.
      [
        'onesignal-expo-plugin',
        {
          mode: isProduction ? 'production' : 'development',
          iPhoneDeploymentTarget: '16.4', // As the app's own. By itself it would be 11, which Xcode no longer builds for.
          smallIcons: ['./assets/notify.png'],
          smallIconAccentColor: accent,
        },
      ],
      '@sentry/react-native/expo',
      ['@react-native-firebase/app', { ios: { disableSPM: true } }],
      './plugins/withFirebaseStart.ts',
      ['@react-native-firebase/analytics', { ios: { withoutAdIdSupport: true } }],
      // Firebase on iOS takes static frameworks alone, and only without Swift packages.
      [
        'expo-build-properties',
        {
          ios: { useFrameworks: 'static', forceStaticLinking: ['RNFBApp', 'RNFBAnalytics', 'RNFBRemoteConfig'] },
          android: { usesCleartextTraffic: !isProduction }, // The sandbox knows no https.
        },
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
      ['expo-camera', { recordAudioAndroid: false }],
      'expo-image-picker',
      ['expo-media-library', { granularPermissions: [] }],
      [
        'expo-font',
        {
          ios: { fonts: [...faces.map(({ path }) => path), ...slantedFaces] },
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
