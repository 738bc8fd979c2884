import { pageOrigin } from '@/platform/pageOrigin'
import { type Environment, readSettings } from './readSettings'

// Written out one by one, because the bundler replaces each expression `process.env.NAME` with its value.
const buildSettings = readSettings({
  EXPO_PUBLIC_API_HOST: process.env.EXPO_PUBLIC_API_HOST,
  EXPO_PUBLIC_TEST_API_HOST: process.env.EXPO_PUBLIC_TEST_API_HOST,
  EXPO_PUBLIC_PLATFORM_HOST: process.env.EXPO_PUBLIC_PLATFORM_HOST,
  EXPO_PUBLIC_TEST_PLATFORM_HOST: process.env.EXPO_PUBLIC_TEST_PLATFORM_HOST,
  EXPO_PUBLIC_OTHER_PLATFORM_HOST: process.env.EXPO_PUBLIC_OTHER_PLATFORM_HOST,
  EXPO_PUBLIC_TEST_OTHER_PLATFORM_HOST: process.env.EXPO_PUBLIC_TEST_OTHER_PLATFORM_HOST,
  EXPO_PUBLIC_LANDING_HOST: process.env.EXPO_PUBLIC_LANDING_HOST,
  EXPO_PUBLIC_ASSET_HOST: process.env.EXPO_PUBLIC_ASSET_HOST,
  EXPO_PUBLIC_COIN_MARKETCAP_URL: process.env.EXPO_PUBLIC_COIN_MARKETCAP_URL,
  EXPO_PUBLIC_SEARCH_URL: process.env.EXPO_PUBLIC_SEARCH_URL,
  EXPO_PUBLIC_TELEGRAM_URL: process.env.EXPO_PUBLIC_TELEGRAM_URL,
  EXPO_PUBLIC_TWITTER_URL: process.env.EXPO_PUBLIC_TWITTER_URL,
  EXPO_PUBLIC_DISCORD_URL: process.env.EXPO_PUBLIC_DISCORD_URL,
  EXPO_PUBLIC_DISCORD_BOT_URL: process.env.EXPO_PUBLIC_DISCORD_BOT_URL,
  EXPO_PUBLIC_TWEET_SCRIPT_URL: process.env.EXPO_PUBLIC_TWEET_SCRIPT_URL,
  EXPO_PUBLIC_YOUTUBE_SCRIPT_URL: process.env.EXPO_PUBLIC_YOUTUBE_SCRIPT_URL,
  EXPO_PUBLIC_TIKTOK_EMBED_URL: process.env.EXPO_PUBLIC_TIKTOK_EMBED_URL,
  EXPO_PUBLIC_ONE_SIGNAL_APP_ID_DEV: process.env.EXPO_PUBLIC_ONE_SIGNAL_APP_ID_DEV,
  EXPO_PUBLIC_ONE_SIGNAL_APP_ID_PROD: process.env.EXPO_PUBLIC_ONE_SIGNAL_APP_ID_PROD,
  EXPO_PUBLIC_WALLET_CONNECT_PROJECT_ID_DEV: process.env.EXPO_PUBLIC_WALLET_CONNECT_PROJECT_ID_DEV,
  EXPO_PUBLIC_WALLET_CONNECT_PROJECT_ID_PROD: process.env.EXPO_PUBLIC_WALLET_CONNECT_PROJECT_ID_PROD,
  EXPO_PUBLIC_WALLET_CONNECT_RELAY_URL: process.env.EXPO_PUBLIC_WALLET_CONNECT_RELAY_URL,
  EXPO_PUBLIC_SENTRY_HOST: process.env.EXPO_PUBLIC_SENTRY_HOST,
  EXPO_PUBLIC_SENTRY_KEY_IOS: process.env.EXPO_PUBLIC_SENTRY_KEY_IOS,
  EXPO_PUBLIC_SENTRY_KEY_ANDROID: process.env.EXPO_PUBLIC_SENTRY_KEY_ANDROID,
  EXPO_PUBLIC_METHOD_REGISTRIES: process.env.EXPO_PUBLIC_METHOD_REGISTRIES,
  EXPO_PUBLIC_NEAR_ACTIVITY_URL: process.env.EXPO_PUBLIC_NEAR_ACTIVITY_URL,
  EXPO_PUBLIC_NEAR_TESTNET_ACTIVITY_URL: process.env.EXPO_PUBLIC_NEAR_TESTNET_ACTIVITY_URL,
  EXPO_PUBLIC_APPLE_STORE_ID: process.env.EXPO_PUBLIC_APPLE_STORE_ID,
  EXPO_PUBLIC_UPDATE_URL: process.env.EXPO_PUBLIC_UPDATE_URL,
  EXPO_PUBLIC_APP_DEFAULT_PASSCODE: process.env.EXPO_PUBLIC_APP_DEFAULT_PASSCODE,
  EXPO_PUBLIC_ENCODE_KEY: process.env.EXPO_PUBLIC_ENCODE_KEY,
} satisfies Environment)

/** The settings of this build. In the simulator the hosts are the page's own origin, since one build runs on many sandboxes. */
export const settings = !pageOrigin
  ? buildSettings
  : {
      ...buildSettings,
      API_HOST: pageOrigin,
      TEST_API_HOST: pageOrigin,
      PLATFORM_HOST: pageOrigin,
      TEST_PLATFORM_HOST: pageOrigin,
      LANDING_HOST: `${pageOrigin}/_pages`,
      TELEGRAM_URL: `${pageOrigin}/_pages/telegram`,
      TWITTER_URL: `${pageOrigin}/_pages/twitter`,
      DISCORD_URL: `${pageOrigin}/_pages/discord`,
      DISCORD_BOT_URL: `${pageOrigin}/_pages/bot`,
      TWEET_SCRIPT_URL: `${pageOrigin}/_embeds/tweet.js`,
      YOUTUBE_SCRIPT_URL: `${pageOrigin}/_embeds/youtube.js`,
      TIKTOK_EMBED_URL: `${pageOrigin}/_embeds/tiktok`,
      SEARCH_URL: `${pageOrigin}/_dapp/search?q=`,
      WALLET_CONNECT_RELAY_URL: `${pageOrigin.replace('http', 'ws')}/_relay`,
    }
