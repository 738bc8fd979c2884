import { mapValues } from 'es-toolkit'
import type { ConfigContext, ExpoConfig } from 'expo/config'
import { permissions } from './config/permissions.ts'
import { readNativeSettings, readSettings } from './src/config/readSettings.ts'

// The running app reads its flavour from the last part of the application id.
const isProduction = process.env.APP_FLAVOUR === 'prod'
const flavour = isProduction ? 'prod' : 'dev'
const suffix = isProduction ? '' : '.dev'
const id = `network.vantorel.app${suffix}`

/**
 * Increase it with each release. The stores accept a number only once, and the back end sets the lowest one that may still run.
 */
const build = 1

const pageColours = { light: '#F6F6FC', dark: '#121721' }
const accent = '#3D6DFC'

/** Blocked, because with these permissions analytics could track users across apps. */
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
/**
 * Only iOS needs files for italic text, and would otherwise use some other font of the family. Android and browsers slant the
 * text.
 */
const italicFaces = [face('400Regular_Italic'), face('800ExtraBold_Italic')]

export default ({ config }: ConfigContext): ExpoConfig => {
  const settings = readSettings(process.env) // Throws when a setting is missing.
  const { appleTeamId, updateCertificate } = readNativeSettings(process.env, isProduction)
  // The two domains of the web platform. Links to them open in the app.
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
    // In these languages, iOS also translates its own texts inside the app, such as menus.
    locales: mapValues(permissions, (ios) => ({ ios })),
    runtimeVersion: { policy: 'fingerprint' },
    // The app checks for updates itself, in src/platform/codeUpdates.ts. The library only does so after a crash at the start.
    updates: {
      url: settings.UPDATE_URL,
      checkAutomatically: 'ON_ERROR_RECOVERY',
      // The app runs only updates that were signed with our key, even if an attacker controls the server.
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
        // Otherwise the push service would open the URL of a notification before the app listens for links. src/platform/push.ts
        // opens it instead.
        OneSignal_suppress_launch_urls: true,
        // Charts and graphs rotate the screen. iOS allows only the orientations in this list.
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
        // The Play Store rejects these two permissions in apps that only pick single pictures. The system's photo picker works
        // without them.
        'android.permission.READ_MEDIA_IMAGES',
        'android.permission.READ_MEDIA_VISUAL_USER_SELECTED',
        // Only React Native's debugging tools need this permission.
        ...(isProduction ? ['android.permission.SYSTEM_ALERT_WINDOW'] : []),
      ],
      allowBackup: false, // Otherwise Android would copy the wallet's data to the user's cloud.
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
      // Listed first, so that Expo applies it last: it moves a build phase that the push service's plugin adds.
      './plugins/withExtensionFirst.ts',
      ['./plugins/withOwnTools.ts', { flavour }],
      './plugins/withOwnPackages.ts',
      './plugins/withNewestLink.ts',
      // This plugin would also hide React Native's debugging tools, so development builds do without it.
      ...(isProduction ? ['./plugins/withoutOverlays.ts'] : []),
      [
        'onesignal-expo-plugin',
        {
          mode: isProduction ? 'production' : 'development',
          // The lowest iOS version that the app itself supports. Xcode no longer supports the plugin's default, 11.
          iPhoneDeploymentTarget: '16.4',
          smallIcons: ['./assets/notify.png'],
          smallIconAccentColor: accent,
        },
      ],
      '@sentry/react-native/expo',
      ['@react-native-firebase/app', { ios: { disableSPM: true } }],
      './plugins/withFirebaseStart.ts',
      ['@react-native-firebase/analytics', { ios: { withoutAdIdSupport: true } }],
      // On iOS, Firebase needs static frameworks, which do not work with its Swift packages.
      [
        'expo-build-properties',
        {
          ios: { useFrameworks: 'static', forceStaticLinking: ['RNFBApp', 'RNFBAnalytics', 'RNFBRemoteConfig'] },
          android: { usesCleartextTraffic: !isProduction }, // Development builds also connect to the sandbox, which has no https.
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
          ios: { fonts: [...faces.map(({ path }) => path), ...italicFaces] },
          android: { fonts: faces.map(({ fontFamily, ...definition }) => ({ fontFamily, fontDefinitions: [definition] })) },
        },
      ],
      ['expo-screen-orientation', { initialOrientation: 'PORTRAIT_UP' }],
      'expo-localization',
      'react-native-quick-crypto',
    ],
    experiments: {
      reactCompiler: true,
      // Otherwise the script that browsers load first would also contain the code that only lazy chunks share.
      chunking: { mode: 'granular' },
    },
  }
}
