/*
 * Runs the app's phone bundle inside Node, in a vm context whose globals take the place of a
 * phone's engine and native side. The order matters: the context loses what Hermes lacks, then
 * gets native modules that need buffers made inside it, and the bundle is patched as text before
 * it runs. What the app renders goes to `startViews`, its requests go to `sandbox`, and failures
 * from several places end up in one list. The caller gets that list, the views and functions that
 * drive the app.
 */
import { globSync, readFileSync } from 'node:fs'
import vm from 'node:vm'
import { buildForPhone } from '../../sandbox/app'
import { platform } from './device'
import { expoModules, phoneModules } from './native'
import { startViews } from './views'

/** Globals that Node has, but Hermes, the JavaScript engine of the phones, does not. */
const missingInHermes = `Atomics FinalizationRegistry Float16Array SharedArrayBuffer WebAssembly Iterator.prototype.map Iterator.prototype.filter
  Iterator.prototype.toArray Iterator Array.fromAsync Array.prototype.toSorted Map.groupBy Object.groupBy Promise.try
  Promise.withResolvers RegExp.escape Symbol.dispose Intl.DisplayNames Intl.ListFormat Intl.Locale Intl.PluralRules
  Intl.RelativeTimeFormat Intl.Segmenter`

/**
 * What functions of Reanimated return here. On a phone they run animations on a second JavaScript engine. Here every value is at
 * the end of its animation at once.
 */
const withoutAnimations = {
  defineAnimation: 'starting',
  useAnimatedStyle: 'updater()',
  useAnimatedReaction: 'undefined',
  useAnimatedScrollHandler: '() => {}',
  useScrollOffset: 'providedOffset ?? { get: () => 0 }',
  useDerivedValue: '{ get value() { return updater() }, get: updater }',
  useSharedValue:
    '_react.useState(() => ({ value: initialValue, get() { return this.value }, set(next) { this.value = next } }))[0]',
}

const folder = `dist.${platform}`

/** Builds the app for a phone, unless there is a build already, and runs it in Node. */
export async function startBundle(sandbox: string) {
  await buildForPhone(platform)
  const failures: string[] = []
  const reportFailure = (failure: string) => void failures.push(failure)
  const views = startViews(reportFailure)
  // The bundle registers functions here while it runs. Each makes its module when called, so
  // nothing can be looked up before the bundle has run.
  const modules: Record<string, () => any> = {}
  const global: any = vm.createContext({
    console,
    setTimeout,
    clearTimeout,
    setInterval,
    clearInterval,
    queueMicrotask,
    TextDecoder,
    btoa,
    atob,
    requestAnimationFrame: (work: (now: number) => void) => setTimeout(() => work(performance.now()), 16),
    cancelAnimationFrame: clearTimeout,
    nativePerformanceNow: () => performance.now(),
    nativeLoggingHook: () => {},
    nativeFabricUIManager: new Proxy(views.manager, { get: (own, name) => Reflect.get(own, name) ?? (() => {}) }),
    __nativeComponentRegistry__hasComponent: () => true,
    HermesInternal: { hasPromise: () => true, useEngineQueue: () => true, enablePromiseRejectionTracker() {} },
    RN$Bridgeless: true,
    RN$registerCallableModule: (name: string, make: () => object) => void (modules[name] = make),
    RN$LegacyInterop_UIManager_getConstants: () => ({ RNCMaskedView: { NativeProps: {} } }),
    RN$LegacyInterop_UIManager_getConstantsForViewManager: () => ({ NativeProps: {} }),
    RN$LegacyInterop_UIManager_getDefaultEventTypes: () => [],
    bytesOf: (text: string) => Array.from(new TextEncoder().encode(text)),
  })
  // `$&` is the matched name, so "Atomics" becomes "delete Atomics;". `Iterator.prototype.map`
  // must come before `Iterator`, since deleting a property of a missing global throws. The encoder
  // is defined inside the context so that its arrays pass `instanceof Uint8Array` there.
  vm.runInContext(
    `${missingInHermes.replace(/\S+/g, 'delete $&;')}
    globalThis.window = globalThis.self = globalThis.global = globalThis
    TextEncoder = class { encode(text = '') { return Uint8Array.from(bytesOf(text)) } }`,
    global,
  )
  // Buffers from outside the vm context fail `instanceof ArrayBuffer` inside it.
  const makeBuffer: (bytes: number[]) => ArrayBuffer = vm.runInContext('(bytes) => Uint8Array.from(bytes).buffer', global)
  // Copies the bytes, so later changes to the Node buffer do not reach the app.
  const bufferOf = (bytes: Buffer) => makeBuffer(Array.from(bytes))
  global.expo = expoModules(bufferOf, (url, request) => fetch(url.replace(/^https?:\/\/[^/]+/, sandbox), request))
  const moduleOf = phoneModules(global, bufferOf, reportFailure)
  // Measuring needs the laid out views, so this one module comes from `views` instead of
  // `phoneModules`.
  global.__turboModuleProxy = (name: string) => (name === 'NativeDOMCxx' ? views.measures : moduleOf(name))
  global.nativeModuleProxy = new Proxy({}, { get: (_, name) => global.__turboModuleProxy(String(name)) })

  const [file] = globSync(`${folder}/_expo/static/js/*/index-*.js`)
  let bundle = readFileSync(file!, 'utf8')
  // In Hermes "[\P{L}]" matches any character.
  for (const [expression] of bundle.matchAll(/\/.*\[[^\]\n]*\\P\{.*/g)) reportFailure(`A phone misreads ${expression}`)
  // `$&` keeps the function's header, and the early return makes its old body unreachable:
  // `function useAnimatedReaction(…) {` goes on with `return undefined;`. The values use parameter
  // names such as `updater`, so these must match the names in the bundle.
  for (const [name, value] of Object.entries(withoutAnimations))
    bundle = bundle.replace(new RegExp(`(${name} = function |function ${name})\\([^)]*\\) {`), `$& return ${value};`)
  vm.runInContext(bundle, global, { filename: file })
  /** The app's module whose code contains this line. */
  const moduleWith = (line: string) => global.__r(Number(/\n},(\d+),/.exec(bundle.slice(bundle.indexOf(line)))![1]))
  modules.AppRegistry!().runApplication('main', { rootTag: 11, initialProps: {}, fabric: true })

  // `failures` is the live array, so it also shows what is reported after the start.
  return {
    failures,
    views,
    // React Native passes links to a running app as this event. The initial link is always null
    // here.
    openLink: (url: string) => modules.RCTDeviceEventEmitter!().emit('url', { url }),
    navigate: (route: string, params?: object) => moduleWith('exports.openTab = openTab;').navigate(route, params),
    own: (owner: { passcode: string; secretPhrase: string }) =>
      moduleWith('exports.createPasscode = createPasscode;').createPasscode(
        moduleWith('exports.setEngine = setEngine;').engine(),
        { ...owner, verifyNow: false },
      ),
  }
}
