const { getSentryExpoConfig } = require('@sentry/react-native/metro')

const config = getSentryExpoConfig(__dirname, { includeWebReplay: false, includeWebFeedback: false })
const next = config.resolver.resolveRequest

// Two chain clients bring half a megabyte of it for kinds of account that the app does not offer.
config.resolver.resolveRequest = (context, name, platform) =>
  name.startsWith('poseidon-lite') ? { type: 'empty' } : (next ?? context.resolveRequest)(context, name, platform)

module.exports = config
