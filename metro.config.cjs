const path = require('node:path')
const { getSentryExpoConfig } = require('@sentry/react-native/metro')

const config = getSentryExpoConfig(__dirname, { includeWebReplay: false, includeWebFeedback: false })
const next = config.resolver.resolveRequest
const memory = path.join(__dirname, 'src/i18n/memory.ts')
const noPay = path.join(__dirname, 'src/walletconnect/noPay.ts')

config.resolver.resolveRequest = (context, name, platform) => {
  const resolve = next ?? context.resolveRequest
  // Two chain clients bring half a megabyte of it for kinds of account that the app does not offer.
  if (name.startsWith('poseidon-lite')) return { type: 'empty' }
  // A fifth of the client for dapps, for payments that the app does not offer.
  if (name === '@walletconnect/pay') return { type: 'sourceFile', filePath: noPay }
  // The same client takes two of this library's eighty parts, and of another one function that the app has already.
  if (context.originModulePath.endsWith('/ox/_cjs/index.js') && !/(Secp256k1|Signature)\.js$/.test(name)) return { type: 'empty' }
  if (name === 'es-toolkit/compat')
    return resolve({ ...context, isESMImport: true, originModulePath: __filename }, 'es-toolkit', platform)
  // Views have to forget their texts when the language changes.
  if (name === 'react/compiler-runtime' && context.originModulePath !== memory) return { type: 'sourceFile', filePath: memory }
  return resolve(context, name, platform)
}

// A module runs when it is first used, not when it is imported: the start runs what the first picture needs.
const options = config.transformer.getTransformOptions
config.transformer.getTransformOptions = async (...given) => {
  const { transform, ...others } = (await options?.(...given)) ?? {}
  return { ...others, transform: { ...transform, inlineRequires: true } }
}

module.exports = config
