// `node scripts/startBundle.ts dist.android`: starts a phone's bundle without a phone, opens its pages, and fails with what went wrong.
// It is the one place where the phone's own forms of the device services run: everything else runs those of the browser.
import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { globSync, readFileSync } from 'node:fs'
import { createInterface } from 'node:readline'
import { setTimeout as pause } from 'node:timers/promises'
import vm from 'node:vm'
import { expoModules, opened, phoneModules, saved } from './native.ts'
import { faultsOf, faultsWithin, type Props, type View } from './phoneFaults.ts'

const LIMIT_MS = 240_000
const links = `signals notification wallet account feed token/ETH entity/1 visualizer/42 alerts send_token backup
  profile/0x28c6c06298d514db089934071355e5743bf21d60 confirm-email/1
  labels/route=labels labels/route=entities labels/route=create_label labels/route=create_entity
  account/route=my_points account/route=visualizer account/route=profile account/route=alert_settings account/route=referral
  research/report signal-details/100001`

/**
 * The app starts, links open and web views are tested only while this is empty. As a set, it
 * prints a fault once even if many views repeat it.
 */
const failures = new Set<string>()
// Without these handlers, Node would stop at the first error from the bundle's timers or promises,
// before the report at the end.
process.on('uncaughtException', (error) => failures.add(error.stack ?? error.message))
process.on('unhandledRejection', (error) => failures.add((error as Error)?.stack ?? String(error)))

const sandbox = spawn(process.execPath, ['sandbox', '--port', '0'], { stdio: ['ignore', 'pipe', 'inherit', 'ipc'] })
const [address] = await once(createInterface(sandbox.stdout!), 'line')

let views = 0
/** Hands an event of a native view to the app. */
let fire = (_view: unknown, _name: string, _event: object) => {}
const insets = { insets: { top: 59, bottom: 34, left: 0, right: 0 }, frame: { x: 0, y: 0, width: 390, height: 844 } }
/**
 * Kept in order of creation, so an index taken at one moment later separates older web views from
 * newer ones.
 */
const webViews: unknown[] = []
/** How often the app has had a page loaded anew. */
let reloads = 0
/**
 * Takes the place of the renderer's native side. It keeps no tree, but counts created views,
 * checks props and pairs of parent and child, and receives the handler for events.
 */
const drawing = {
  createNode(_tag: number, name: string, _root: number, given: Props | null, handle: unknown): View {
    views++
    if (name === 'RNCWebView') webViews.push(handle)
    const props = given ?? {}
    faultsOf(props).forEach((fault) => failures.add(fault))
    // The event waits for a timer, so that createNode has returned before the app handles it. The
    // provider shows its children only once it knows the insets.
    if (name === 'RNCSafeAreaProvider') setTimeout(() => fire(handle, 'topInsetsChange', insets))
    return { name, props, children: [] }
  },
  ...Object.fromEntries(
    ['cloneNode', 'cloneNodeWithNewChildren', 'cloneNodeWithNewProps', 'cloneNodeWithNewChildrenAndProps'].map((name) => [
      name,
      (view: View) => ({ ...view }),
    ]),
  ),
  appendChild(view: View, child: View) {
    faultsWithin(view, child).forEach((fault) => failures.add(fault))
    return view
  },
  createChildSet: () => [],
  dispatchCommand: (_view: unknown, name: string) => void (reloads += name === 'reload' ? 1 : 0),
  registerEventHandler: (handler: typeof fire) => void (fire = handler),
  unstable_getCurrentEventPriority: () => 16,
}

/** What Node's engine has and the phone's lacks. */
const lacking = `Atomics FinalizationRegistry Float16Array SharedArrayBuffer WebAssembly Iterator.prototype.map Iterator.prototype.filter
  Iterator.prototype.toArray Iterator Array.fromAsync Array.prototype.toSorted Map.groupBy Object.groupBy Promise.try
  Promise.withResolvers RegExp.escape Symbol.dispose Intl.DisplayNames Intl.ListFormat Intl.Locale Intl.PluralRules
  Intl.RelativeTimeFormat Intl.Segmenter`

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
  nativeFabricUIManager: new Proxy(drawing, { get: (own, name) => Reflect.get(own, name) ?? (() => {}) }),
  __nativeComponentRegistry__hasComponent: () => true,
  HermesInternal: { hasPromise: () => true, useEngineQueue: () => true, enablePromiseRejectionTracker() {} },
  RN$Bridgeless: true,
  RN$registerCallableModule: (name: string, make: () => object) => void (modules[name] = make),
  RN$LegacyInterop_UIManager_getConstants: () => ({ RNCMaskedView: { NativeProps: {} } }),
  RN$LegacyInterop_UIManager_getConstantsForViewManager: () => ({ NativeProps: {} }),
  RN$LegacyInterop_UIManager_getDefaultEventTypes: () => [],
  // Passes plain numbers into the context, where the TextEncoder defined below turns them into a
  // Uint8Array of that context's own kind.
  bytesOf: (text: string) => Array.from(new TextEncoder().encode(text)),
})
// Each name becomes a statement such as "delete Map.groupBy;". Iterator must come after its
// prototype's methods in the list, because its name no longer resolves once it is deleted. All
// this has to happen before the bundle runs.
vm.runInContext(
  `${lacking.replace(/\S+/g, 'delete $&;')}
  globalThis.window = globalThis.self = globalThis.global = globalThis
  TextEncoder = class { encode(text = '') { return Uint8Array.from(bytesOf(text)) } }`,
  global,
)
// The engine takes no buffers but its own.
const makeBuffer: (bytes: number[]) => ArrayBuffer = vm.runInContext('(bytes) => Uint8Array.from(bytes).buffer', global)
const bufferOf = (bytes: Buffer) => makeBuffer(Array.from(bytes))
// Whichever host the app asks for, the request goes to the sandbox, with path and query unchanged.
global.expo = expoModules(bufferOf, (url, request) => fetch(url.replace(/^https?:\/\/[^/]+/, address), request))
const moduleOf = phoneModules(global, bufferOf, (message) => failures.add(message))
global.__turboModuleProxy = moduleOf
global.nativeModuleProxy = new Proxy({}, { get: (_, name) => moduleOf(String(name)) })

/** Whatever moves by itself does so on a second engine, and stands still here. */
const still = {
  useAnimatedStyle: '{}',
  useAnimatedReaction: 'undefined',
  useAnimatedScrollHandler: '() => {}',
  useScrollOffset: 'providedOffset',
  useDerivedValue: '{ get: () => 0 }',
  useSharedValue:
    '_react.useState(() => ({ value: initialValue, get() { return this.value }, set(next) { this.value = next } }))[0]',
}
const [file] = globSync(`${process.argv[2]}/_expo/static/js/*/index-*.js`)
let bundle = readFileSync(file!, 'utf8')
// To the phone's engine "[\P{L}]" is any character.
for (const [expression] of bundle.matchAll(/\/.*\[[^\]\n]*\\P\{.*/g)) failures.add(`A phone misreads ${expression}`)
// Puts a return at the top of the function, so its own body never runs: "function
// useDerivedValue(a, b) {" is followed by "return { get: () => 0 };". The bundle must keep its
// names, since the inserted code uses initialValue, providedOffset and _react.
for (const [name, value] of Object.entries(still))
  bundle = bundle.replace(new RegExp(`function ${name}\\([^)]*\\) {`), `$& return ${value};`)
vm.runInContext(bundle, global, { filename: file })

const ends = Date.now() + LIMIT_MS
if (!failures.size) modules.AppRegistry!().runApplication('main', { rootTag: 11, initialProps: {}, fabric: true })
// Links have to wait until the saved data holds an access token. A failure or the time limit also
// ends the loop, and the next line tells these apart.
while (!saved().includes('"accessToken":"') && !failures.size && Date.now() < ends) await pause(200)
if (!failures.size && !saved().includes('"accessToken":"')) failures.add('Nobody was signed in: is there a wallet?')

let site = 0
for (const link of failures.size ? [] : links.split(/\s+/)) {
  const before = views
  if (link === 'research/report') site = webViews.length
  modules.RCTDeviceEventEmitter!().emit('url', { url: `vantorel://${link}` })
  await pause(500)
  // A page that has drawn nothing after half a second gets five more, unless the time limit has
  // passed.
  if (views === before && Date.now() < ends) await pause(5000)
  if (failures.size) {
    // Added last, so the report ends with the link that was open when the failure came up.
    failures.add(`vantorel://${link}`)
    break
  }
}

if (!failures.size) {
  fire(webViews[site], 'topShouldStartLoadWithRequest', { url: 'mailto:ann@kite.example', isTopFrame: true })
  if (!opened.includes('mailto:ann@kite.example')) failures.add('A link to another app leads nowhere.')
  // The system ends pages to save memory, and brings none of them back.
  const ended = webViews.slice(site)
  // Runs over a copy made before the events, so views that the app creates as replacements are not
  // ended too. Each platform has its own name for the event.
  for (const view of ended)
    fire(view, process.argv[2]!.includes('ios') ? 'topContentProcessDidTerminate' : 'topRenderProcessGone', {})
  await pause(500)
  // Each ended view calls for a new view or a reload. With site 2 and 4 web views, 2 are ended, so
  // views and reloads together must reach 2 + 2 * 2 = 6: the 4 old ones and 2 more.
  if (webViews.length + reloads < site + 2 * ended.length) failures.add('A page that the system has ended stays away.')
}
console.log(failures.size ? Array.from(failures).join('\n\n') : `The phone's bundle has drawn ${views} views.`)
// The exit is explicit because the sandbox process and the app's timers can keep Node running.
process.exit(failures.size ? 1 : 0)
