// `node scripts/startBundle.ts dist.android`: starts a phone's bundle without a phone, opens its pages, and fails with what went wrong.
// It is the one place where the phone's own forms of the device services run: everything else runs those of the browser.
import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { globSync, readFileSync } from 'node:fs'
import { createInterface } from 'node:readline'
import { setTimeout as pause } from 'node:timers/promises'
import vm from 'node:vm'
import { expoModules, phoneModules, saved } from './native.ts'
import { faultsOf, faultsWithin, type Props, type View } from './phoneFaults.ts'

const LIMIT_MS = 240_000
const links = `signals notification wallet account feed token/ETH entity/1 visualizer/42 alerts send_token backup
  profile/0x28c6c06298d514db089934071355e5743bf21d60 confirm-email/1 research/report
  labels/route=labels labels/route=entities labels/route=create_label labels/route=create_entity
  account/route=my_points account/route=visualizer account/route=profile account/route=alert_settings account/route=referral`

const failures = new Set<string>()
process.on('uncaughtException', (error) => failures.add(error.stack ?? error.message))
process.on('unhandledRejection', (error) => failures.add((error as Error)?.stack ?? String(error)))

const sandbox = spawn(process.execPath, ['sandbox', '--port', '0'], { stdio: ['ignore', 'pipe', 'inherit', 'ipc'] })
const [address] = await once(createInterface(sandbox.stdout!), 'line')

let views = 0
/** Hands an event of a native view to the app. */
let fire = (_view: unknown, _name: string, _event: object) => {}
const insets = { insets: { top: 59, bottom: 34, left: 0, right: 0 }, frame: { x: 0, y: 0, width: 390, height: 844 } }
const drawing = {
  createNode(_tag: number, name: string, _root: number, given: Props | null, handle: unknown): View {
    views++
    const props = given ?? {}
    faultsOf(props).forEach((fault) => failures.add(fault))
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
  registerEventHandler: (handler: typeof fire) => void (fire = handler),
  unstable_getCurrentEventPriority: () => 16,
}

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
  expo: expoModules(),
  bytesOf: (text: string) => Array.from(new TextEncoder().encode(text)),
})
vm.runInContext(
  `globalThis.window = globalThis.self = globalThis.global = globalThis
  TextEncoder = class { encode(text = '') { return Uint8Array.from(bytesOf(text)) } }`,
  global,
)
// The engine takes no buffers but its own.
const makeBuffer: (bytes: number[]) => ArrayBuffer = vm.runInContext('(bytes) => Uint8Array.from(bytes).buffer', global)
const moduleOf = phoneModules(
  global,
  (bytes) => makeBuffer(Array.from(bytes)),
  (message) => failures.add(message),
)
global.__turboModuleProxy = moduleOf
global.nativeModuleProxy = new Proxy({}, { get: (_, name) => moduleOf(String(name)) })

const parse = vm.runInContext('JSON.parse', global)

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
for (const [name, value] of Object.entries(still))
  bundle = bundle.replace(new RegExp(`function ${name}\\([^)]*\\) {`), `$& return ${value};`)
vm.runInContext(bundle, global, { filename: file })

Object.defineProperty(global, 'fetch', {
  async value(url: string, { method, body, headers }: { method?: string; body?: any; headers?: any } = {}) {
    const path = String(url).replace(/^https?:\/\/[^/]+/, '')
    const response = await fetch(address + path, {
      method,
      body: body && String(body),
      headers: Object.fromEntries(headers?.entries?.() ?? Object.entries(headers ?? {})),
    })
    const text = await response.text()
    return {
      ok: response.ok,
      status: response.status,
      headers: response.headers,
      text: async () => text,
      json: async () => parse(text),
    }
  },
})

const ends = Date.now() + LIMIT_MS
if (!failures.size) modules.AppRegistry!().runApplication('main', { rootTag: 11, initialProps: {}, fabric: true })
while (!saved().includes('"accessToken":"') && !failures.size && Date.now() < ends) await pause(200)
if (!failures.size && !saved().includes('"accessToken":"')) failures.add('Nobody was signed in: is there a wallet?')

for (const link of failures.size ? [] : links.split(/\s+/)) {
  const before = views
  modules.RCTDeviceEventEmitter!().emit('url', { url: `vantorel://${link}` })
  await pause(500)
  if (views === before && Date.now() < ends) await pause(5000)
  if (failures.size) {
    failures.add(`vantorel://${link}`)
    break
  }
}
console.log(failures.size ? Array.from(failures).join('\n\n') : `The phone's bundle has drawn ${views} views.`)
process.exit(failures.size ? 1 : 0)
