const fs = require('node:fs')
const path = require('node:path')
const { getSentryExpoConfig } = require('@sentry/react-native/metro')
const { getDefaultConfig } = require('expo/metro-config')

// Sentry adds code to each script that creates an error, to identify the script by the stack trace. For that, a browser has to
// parse the whole script a second time. The web build reports no crashes, so it does without.
const onPhones = (plugin) => (given) => (given.graph.transformOptions.platform === 'web' ? given.premodules : plugin(given))
const config = getSentryExpoConfig(__dirname, {
  includeWebReplay: false,
  includeWebFeedback: false,
  getDefaultConfig: (root, { unstable_beforeAssetSerializationPlugins: plugins, ...options }) =>
    getDefaultConfig(root, { ...options, unstable_beforeAssetSerializationPlugins: plugins.map(onPhones) }),
})
config.resolver.assetExts.push('txt')

// Sentry's list of attribute names comes with a quarter megabyte of descriptions. This file holds only the names.
const names = path.join(__dirname, '.expo/crashReporterNames.json')
const described = Object.entries(require(path.join(__dirname, 'node_modules/@sentry/conventions/attributes')))
fs.mkdirSync(path.dirname(names), { recursive: true })
fs.writeFileSync(names, JSON.stringify(Object.fromEntries(described.filter(([, name]) => typeof name === 'string'))))

const phones = ['android', 'ios']
const nothing = { type: 'empty' }
const file = (filePath) => ({ type: 'sourceFile', filePath })

/**
 * Modules that the bundles replace. `what` matches the imported name, and `by` the file that imports it. `instead` is a file, an
 * empty module, or the name of another module. `on` lists the platforms on which the import occurs, if it does not on all of
 * them. Rows with `isForReleases` do not apply in development.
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
const applied = new Set()
config.resolver.resolveRequest = (context, name, platform) => {
  const resolve = next ?? context.resolveRequest
  const { dev, originModulePath } = context
  const change = changes.find(
    ({ what, by, isForReleases }) => what.test(name) && (!by || by.test(originModulePath)) && !(isForReleases && dev),
  )
  if (change) applied.add(`${platform} ${change.what}`)
  if (typeof change?.instead === 'string')
    return resolve({ ...context, isESMImport: true, originModulePath: __filename }, change.instead, platform)
  if (change) return change.instead
  // Metro turns imports into inline `require` calls, takes those for CommonJS, and would bundle a second copy of the library. Our
  // own files only use `import`.
  return resolve(originModulePath.startsWith(own) ? { ...context, isESMImport: true } : context, name, platform)
}

// After a library update, a row may no longer match any import. The build fails then, because the replaced code would be back
// unnoticed.
const serialize = config.serializer.customSerializer
config.serializer.customSerializer = (entry, before, graph, options) => {
  const { platform, dev } = graph.transformOptions
  const unused = changes.filter(
    (change) => (change.on ?? [platform]).includes(platform) && !applied.has(`${platform} ${change.what}`),
  )
  if (unused.length && !dev) {
    const rows = unused.map(({ what, why }) => `${what}: ${why}`).join('\n')
    throw new Error(`Nothing on ${platform} asks any more for what metro.config.cjs changes:\n${rows}`)
  }
  return serialize(entry, before, graph, options)
}

// With inline requires, a module runs when it is first used. So the start only runs the modules that the first view needs.
const options = config.transformer.getTransformOptions
config.transformer.getTransformOptions = async (...args) => {
  const { transform, ...others } = (await options?.(...args)) ?? {}
  return { ...others, transform: { ...transform, inlineRequires: true } }
}

module.exports = config
