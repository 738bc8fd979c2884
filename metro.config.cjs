const path = require('node:path')
const { getSentryExpoConfig } = require('@sentry/react-native/metro')

const config = getSentryExpoConfig(__dirname, { includeWebReplay: false, includeWebFeedback: false })
const next = config.resolver.resolveRequest
const memory = path.join(__dirname, 'src/i18n/memory.ts')
const noPay = path.join(__dirname, 'src/walletconnect/noPay.ts')

config.resolver.resolveRequest = (context, name, platform) => {
  // Two chain clients bring half a megabyte of it for kinds of account that the app does not offer.
  if (name.startsWith('poseidon-lite')) return { type: 'empty' }
  // A fifth of the client for dapps, for payments that the app does not offer.
  if (name === '@walletconnect/pay') return { type: 'sourceFile', filePath: noPay }
  // Views have to forget their texts when the language changes.
  if (name === 'react/compiler-runtime' && context.originModulePath !== memory) return { type: 'sourceFile', filePath: memory }
  return (next ?? context.resolveRequest)(context, name, platform)
}

// A module runs when it is first used, not when it is imported: the start runs what the first picture needs.
const options = config.transformer.getTransformOptions
config.transformer.getTransformOptions = async (...given) => {
  const { transform, ...others } = (await options?.(...given)) ?? {}
  return { ...others, transform: { ...transform, inlineRequires: true } }
}

module.exports = config
