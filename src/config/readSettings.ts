import { omit } from 'es-toolkit'

type Rule = { is: RegExp; form: string; isOptional?: boolean }

const host: Rule = { is: /^(https?:\/\/)?[\w.-]+(:\d+)?$/, form: 'a host, or an origin such as http://localhost:8080' }
const url: Rule = { is: /^https?:\/\/\S+$/, form: 'an address' }
const relay: Rule = { is: /^wss?:\/\/\S+$/, form: 'an address that begins with wss://' }
const uuid: Rule = { is: /^[0-9a-f]{8}(-[0-9a-f]{4}){3}-[0-9a-f]{12}$/i, form: 'a UUID' }
const hex32: Rule = { is: /^[0-9a-f]{32}$/i, form: '32 hexadecimal digits' }
const digits: Rule = { is: /^\d+$/, form: 'a number' }
const contracts: Rule = {
  is: /^\d+:0x[\da-f]{40}(,\d+:0x[\da-f]{40})*$/i,
  form: 'chains with their contracts, such as 1:0x...,56:0x...',
  isOptional: true,
}
const text = (length: number): Rule => ({ is: new RegExp(`^.{${length}}$`), form: `${length} characters` })

const rules = {
  EXPO_PUBLIC_API_HOST: host,
  EXPO_PUBLIC_TEST_API_HOST: host,
  EXPO_PUBLIC_PLATFORM_HOST: host,
  EXPO_PUBLIC_TEST_PLATFORM_HOST: host,
  EXPO_PUBLIC_OTHER_PLATFORM_HOST: host,
  EXPO_PUBLIC_TEST_OTHER_PLATFORM_HOST: host,
  EXPO_PUBLIC_LANDING_HOST: host,
  EXPO_PUBLIC_ASSET_HOST: host,
  EXPO_PUBLIC_COIN_MARKETCAP_URL: url,
  EXPO_PUBLIC_SEARCH_URL: url,
  EXPO_PUBLIC_TELEGRAM_URL: url,
  EXPO_PUBLIC_TWITTER_URL: url,
  EXPO_PUBLIC_DISCORD_URL: url,
  EXPO_PUBLIC_DISCORD_BOT_URL: url,
  EXPO_PUBLIC_TWEET_SCRIPT_URL: url,
  EXPO_PUBLIC_YOUTUBE_SCRIPT_URL: url,
  EXPO_PUBLIC_TIKTOK_EMBED_URL: url,
  EXPO_PUBLIC_ONE_SIGNAL_APP_ID_DEV: uuid,
  EXPO_PUBLIC_ONE_SIGNAL_APP_ID_PROD: uuid,
  EXPO_PUBLIC_WALLET_CONNECT_PROJECT_ID_DEV: hex32,
  EXPO_PUBLIC_WALLET_CONNECT_PROJECT_ID_PROD: hex32,
  EXPO_PUBLIC_WALLET_CONNECT_RELAY_URL: relay,
  EXPO_PUBLIC_SENTRY_HOST: host,
  EXPO_PUBLIC_SENTRY_KEY_IOS: hex32,
  EXPO_PUBLIC_SENTRY_KEY_ANDROID: hex32,
  EXPO_PUBLIC_METHOD_REGISTRIES: contracts,
  EXPO_PUBLIC_NEAR_ACTIVITY_URL: url,
  EXPO_PUBLIC_NEAR_TESTNET_ACTIVITY_URL: url,
  EXPO_PUBLIC_APPLE_STORE_ID: digits,
  EXPO_PUBLIC_UPDATE_URL: url,
  EXPO_PUBLIC_APP_DEFAULT_PASSCODE: text(23),
  EXPO_PUBLIC_ENCODE_KEY: text(15),
}
type Name = keyof typeof rules
/** Every setting, undefined where the build environment lacks it. */
export type Environment = Record<Name, string | undefined>

type Short<N> = N extends `EXPO_PUBLIC_${infer Rest}` ? Rest : never
export type Settings = { [N in Name as Short<N>]: string }

/** Throws an error that names every missing or malformed setting. It never quotes a value, which may be a secret. */
function check(rules: Record<string, Rule>, environment: Partial<Record<string, string>>) {
  const faults = Object.entries(rules).flatMap(([name, { is, form, isOptional }]) => {
    const value = environment[name]
    if (!value && isOptional) return []
    if (!value) return `${name} is missing: it takes ${form}.`
    return is.test(value) ? [] : `${name} is malformed: it takes ${form}.`
  })
  if (faults.length)
    throw new Error(
      `The build settings are not complete. They go into .env.local, as .env.example has them.\n${faults.join('\n')}`,
    )
}

/** The settings of a build, without the EXPO_PUBLIC_ prefix. */
export function readSettings(environment: Partial<Record<string, string>>): Settings {
  check(rules, environment)
  return Object.fromEntries(
    Object.keys(rules).map((name) => [name.replace('EXPO_PUBLIC_', ''), environment[name as Name] ?? '']),
  ) as Settings
}

const nativeRules = {
  APPLE_TEAM_ID: { is: /^[A-Z0-9]{10}$/, form: '10 capital letters and digits' },
  UPDATE_CERTIFICATE: { is: /\.pem$/, form: 'the path of a .pem file' },
}

/**
 * Settings that only the builds for phones need. The app's own code cannot read them. A production build stops without the update
 * certificate, because phones would then run any code that the update server sends.
 */
export function readNativeSettings(environment: Partial<Record<string, string>>, isProduction: boolean) {
  const { APPLE_TEAM_ID, UPDATE_CERTIFICATE } = environment
  check(isProduction || UPDATE_CERTIFICATE ? nativeRules : omit(nativeRules, ['UPDATE_CERTIFICATE']), environment)
  return { appleTeamId: APPLE_TEAM_ID, updateCertificate: UPDATE_CERTIFICATE || undefined }
}
