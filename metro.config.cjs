const fs = require('node:fs')
const path = require('node:path')
const { getSentryExpoConfig } = require('@sentry/react-native/metro')
const { getDefaultConfig } = require('expo/metro-config')

// The crash reporter has each script say who it is, by a failure whose place a browser finds only by reading all of the script a
// second time. No browser reports crashes.
const onPhones = (plugin) => (given) => (given.graph.transformOptions.platform === 'web' ? given.premodules : plugin(given))
const config = getSentryExpoConfig(__dirname, {
  includeWebReplay: false,
  includeWebFeedback: false,
  getDefaultConfig: (root, { unstable_beforeAssetSerializationPlugins: plugins, ...options }) =>
    getDefaultConfig(root, { ...options, unstable_beforeAssetSerializationPlugins: plugins.map(onPhones) }),
})
config.resolver.assetExts.push('txt')
const next = config.resolver.resolveRequest
const memory = path.join(__dirname, 'src/i18n/memory.ts')
const safeJson = path.join(__dirname, 'src/walletconnect/safeJson.ts')
const own = path.join(__dirname, 'src/')

// The crash reporter's names for what it measures come with a quarter megabyte that describes them. These are the names alone.
const names = path.join(__dirname, '.expo/crashReporterNames.json')
const described = Object.entries(require(path.join(__dirname, 'node_modules/@sentry/conventions/attributes')))
fs.mkdirSync(path.dirname(names), { recursive: true })
fs.writeFileSync(names, JSON.stringify(Object.fromEntries(described.filter(([, name]) => typeof name === 'string'))))

config.resolver.resolveRequest = (context, name, platform) => {
  const resolve = next ?? context.resolveRequest
  // Two chain clients bring half a megabyte of it for kinds of account that the app does not offer.
  if (name.startsWith('poseidon-lite')) return { type: 'empty' }
  // The client for dapps keeps its records where the app does, and takes one function of a library that the app has already.
  if (name === '@walletconnect/keyvaluestorage') return { type: 'empty' }
  if (name === '@walletconnect/safe-json') return { type: 'sourceFile', filePath: safeJson }
  if (name === 'viem' && context.originModulePath.includes('/@walletconnect/'))
    return resolve({ ...context, isESMImport: true, originModulePath: __filename }, 'viem/utils', platform)
  // A phrase of the wallet is in English; the client of one chain brings the words of nine more languages.
  if (/^@scure\/bip39\/wordlists\/(?!english)/.test(name)) return { type: 'empty' }
  // The same client takes two of this library's eighty parts, and of another one function that the app has already.
  if (context.originModulePath.endsWith('/ox/_cjs/index.js') && !/(Secp256k1|Signature)\.js$/.test(name)) return { type: 'empty' }
  if (name === 'es-toolkit/compat')
    return resolve({ ...context, isESMImport: true, originModulePath: __filename }, 'es-toolkit', platform)
  if (name === '@sentry/conventions/attributes') return { type: 'sourceFile', filePath: names }
  // The crash reporter also follows the routers of web pages.
  if (context.originModulePath.includes('/@sentry/react/') && /router/.test(name)) return { type: 'empty' }
  // Only while the app is developed does this check that two libraries fit together.
  if (!context.dev && name.includes('/platform-specific/workletsVersion')) return { type: 'empty' }
  // Of the ready-made ways in which a view comes and goes the app has one.
  if (/\/defaultAnimations\/index\.\w+$/.test(context.originModulePath) && !/(Fade|utils)(\.js)?$/.test(name))
    return { type: 'empty' }
  // Views have to forget their texts when the language changes.
  if (name === 'react/compiler-runtime' && context.originModulePath !== memory) return { type: 'sourceFile', filePath: memory }
  // Our own files only import. Where Metro has moved an import to its use it takes that for CommonJS, and adds a second copy.
  return resolve(context.originModulePath.startsWith(own) ? { ...context, isESMImport: true } : context, name, platform)
}

// A module runs when it is first used, not when it is imported: the start runs what the first picture needs.
const options = config.transformer.getTransformOptions
config.transformer.getTransformOptions = async (...given) => {
  const { transform, ...others } = (await options?.(...given)) ?? {}
  return { ...others, transform: { ...transform, inlineRequires: true } }
}

module.exports = config
