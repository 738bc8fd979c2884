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

// The crash reporter's names for what it measures come with a quarter megabyte that describes them. These are the names alone.
const names = path.join(__dirname, '.expo/crashReporterNames.json')
const described = Object.entries(require(path.join(__dirname, 'node_modules/@sentry/conventions/attributes')))
fs.mkdirSync(path.dirname(names), { recursive: true })
fs.writeFileSync(names, JSON.stringify(Object.fromEntries(described.filter(([, name]) => typeof name === 'string'))))

const phones = ['android', 'ios']
const nothing = { type: 'empty' }
const file = (filePath) => ({ type: 'sourceFile', filePath })

/**
 * What the bundles hold in place of the modules that are asked for: `what` by any module, or only `by` some; `instead` a file,
 * nothing, or another module as our own code would import it. `on` names the platforms where only those ask.
 */
const changes = [
  {
    what: /^@walletconnect\/keyvaluestorage$/,
    instead: nothing,
    why: 'the client for dapps keeps its records where the app does',
  },
  {
    what: /^@walletconnect\/safe-json$/,
    instead: file(path.join(__dirname, 'src/walletconnect/safeJson.ts')),
    why: 'the client for dapps takes hours to read a long row of digits',
  },
  {
    what: /^viem$/,
    by: /\/@walletconnect\//,
    instead: 'viem/utils',
    why: 'the client for dapps takes one function of a library that the app has already',
  },
  {
    what: /^@scure\/bip39\/wordlists\/(?!english)/,
    instead: nothing,
    why: 'a phrase of the wallet is in English, and the client of one chain brings the words of nine more languages',
  },
  {
    what: /^@sentry\/conventions\/attributes$/,
    on: phones,
    instead: file(names),
    why: 'the crash reporter needs the names alone',
  },
  {
    what: /router/,
    by: /\/@sentry\/react\//,
    on: phones,
    instead: nothing,
    why: 'the crash reporter also follows the routers of web pages',
  },
  {
    what: /\/platform-specific\/workletsVersion/,
    isForReleases: true,
    instead: nothing,
    why: 'only while the app is developed does this check that two libraries fit together',
  },
  {
    what: /^(?!.*(Fade|utils)(\.js)?$)/,
    by: /\/defaultAnimations\/index\.\w+$/,
    instead: nothing,
    why: 'of the ready-made ways in which a view comes and goes the app has one',
  },
  {
    what: /^react\/compiler-runtime$/,
    by: /(?<!\/src\/i18n\/memory\.ts)$/,
    instead: file(path.join(__dirname, 'src/i18n/memory.ts')),
    why: 'views have to forget their texts when the language changes',
  },
]

const next = config.resolver.resolveRequest
const own = path.join(__dirname, 'src/')
const made = new Set()
config.resolver.resolveRequest = (context, name, platform) => {
  const resolve = next ?? context.resolveRequest
  const { dev, originModulePath } = context
  const change = changes.find(
    ({ what, by, isForReleases }) => what.test(name) && (!by || by.test(originModulePath)) && !(isForReleases && dev),
  )
  if (change) made.add(`${platform} ${change.what}`)
  if (typeof change?.instead === 'string')
    return resolve({ ...context, isESMImport: true, originModulePath: __filename }, change.instead, platform)
  if (change) return change.instead
  // Our own files only import. Where Metro has moved an import to its use it takes that for CommonJS, and adds a second copy.
  return resolve(originModulePath.startsWith(own) ? { ...context, isESMImport: true } : context, name, platform)
}

// After a change of its library a row may fit nothing, and what it has kept away would quietly be back.
const serialize = config.serializer.customSerializer
config.serializer.customSerializer = (entry, before, graph, options) => {
  const { platform, dev } = graph.transformOptions
  const idle = changes.filter((change) => (change.on ?? [platform]).includes(platform) && !made.has(`${platform} ${change.what}`))
  if (idle.length && !dev) {
    const rows = idle.map(({ what, why }) => `${what}: ${why}`).join('\n')
    throw new Error(`Nothing on ${platform} asks any more for what metro.config.cjs changes:\n${rows}`)
  }
  return serialize(entry, before, graph, options)
}

// A module runs when it is first used, not when it is imported: the start runs what the first picture needs.
const options = config.transformer.getTransformOptions
config.transformer.getTransformOptions = async (...given) => {
  const { transform, ...others } = (await options?.(...given)) ?? {}
  return { ...others, transform: { ...transform, inlineRequires: true } }
}

module.exports = config
