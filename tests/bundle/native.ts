// Stand-ins for the native modules of a phone. They answer just enough for the app to start and to render its pages.
import * as crypto from 'node:crypto'
import { screen, theme } from './device'

/**
 * A stand-in for native objects whose results do not matter. Every property, call and `new` returns another one. It has no
 * `then`, or `await` would never end.
 */
function anything(): any {
  const own: Record<PropertyKey, unknown> = { addListener: () => ({ remove() {} }) }
  return new Proxy(function () {}, {
    get: (_, name) => {
      if (name in own || name === 'then' || name === 'toJSON') return own[name]
      if (name === Symbol.toPrimitive) return () => 0
      return typeof name === 'symbol' ? undefined : (own[name] = anything())
    },
    set: (_, name, value) => Reflect.set(own, name, value),
    apply: anything,
    construct: anything,
  })
}

/** A native module with these operations. All others do nothing. */
const standIn = (own: object) => {
  const rest = anything()
  return new Proxy(own, { get: (_, name) => (name in own ? Reflect.get(own, name) : rest[name]), has: () => true })
}

const constants: Record<string, object> = {
  PlatformConstants: { Version: 35, isTesting: false, reactNativeVersion: { major: 0, minor: 0, patch: 0 } },
  DeviceInfo: { Dimensions: { window: screen, screen } },
  SourceCode: { scriptURL: 'file:///bundle.js' },
  AppState: { initialAppState: 'active' },
  NativeRNFBTurboApp: { NATIVE_FIREBASE_APPS: [{ appConfig: { name: '[DEFAULT]' }, options: {} }], FIREBASE_RAW_JSON: '{}' },
}

const kept = new Map<string, string | boolean>()
/** The state that the app has saved, as JSON. */
export const saved = () => String(kept.get('redux-state') ?? '')
/** Makes the app start with this saved state. */
export const save = (state: object) => void kept.set('redux-state', JSON.stringify(state))

/**
 * The links that the app has passed to the system. `canOpenURL` returns false for all of them, as phones do for schemes that the
 * app does not declare.
 */
export const opened: string[] = []
const linking = {
  getInitialURL: async () => null,
  canOpenURL: async () => false,
  openURL: async (url: string) => void opened.push(url),
}

type Cipher = { isCipher: boolean; cipherType: string; cipherKey: ArrayBuffer; iv: ArrayBuffer; authTagLen?: number }

/**
 * The native modules of a phone. `global` is the global object of the bundle, and `bufferOf` makes buffers that the bundle
 * accepts.
 */
export function phoneModules(global: any, bufferOf: (bytes: Buffer) => ArrayBuffer, reportFailure: (failure: string) => void) {
  const read = (buffer: ArrayBuffer) => Buffer.from(buffer, 0, buffer.byteLength)
  const hybrids: Record<string, () => object> = {
    MMKVFactory: () => ({
      createMMKV: () => ({
        getString: (key: string) => kept.get(key),
        getBoolean: (key: string) => kept.get(key),
        set: (key: string, value: string) => void kept.set(key, value),
        remove: (key: string) => kept.delete(key),
      }),
    }),
    Random: () => ({ randomFillSync: (buffer: ArrayBuffer) => (crypto.randomFillSync(read(buffer)), buffer) }),
    Pbkdf2: () => ({
      pbkdf2: async (word: ArrayBuffer, salt: ArrayBuffer, rounds: number, length: number, digest: string) =>
        bufferOf(crypto.pbkdf2Sync(read(word), read(salt), rounds, length, digest.replace('-', ''))),
    }),
    KeyObjectHandle: () => {
      let key = bufferOf(Buffer.of())
      return {
        init: (_: number, bytes: ArrayBuffer) => Boolean((key = bytes)),
        exportKey: () => key,
        getSymmetricKeySize: () => key.byteLength,
      }
    },
    CipherFactory: () => ({
      createCipher({ isCipher, cipherType, cipherKey, iv }: Cipher) {
        const make: any = isCipher ? crypto.createCipheriv : crypto.createDecipheriv
        const cipher = make(cipherType, read(cipherKey), read(iv), { authTagLength: 16 })
        return {
          update: (data: ArrayBuffer) => bufferOf(cipher.update(read(data))),
          final: () => bufferOf(cipher.final()),
          getAuthTag: () => bufferOf(cipher.getAuthTag()),
          setAuthTag: (tag: ArrayBuffer) => Boolean(cipher.setAuthTag(read(tag))),
        }
      },
    }),
  }
  const own: Record<string, object> = {
    NativeReactNativeFeatureFlagsCxx: new Proxy({}, { get: () => () => undefined }),
    NativePerformanceCxx: { now: () => performance.now(), timeOrigin: () => 0, getSupportedPerformanceEntryTypes: () => [] },
    NativeMicrotasksCxx: { queueMicrotask: (work: () => void) => queueMicrotask(work) },
    NativeIdleCallbacksCxx: { requestIdleCallback: (work: () => void) => setTimeout(work, 1), cancelIdleCallback: clearTimeout },
    NativeDOMCxx: { linkRootNode: () => ({}) },
    ExceptionsManager: { reportException: ({ message }: { message: string }) => reportFailure(message) },
    AppState: { getCurrentAppState: (answer: (now: object) => void) => answer({ app_state: 'active' }) },
    AccessibilityInfo: { isReduceMotionEnabled: (answer: (is: boolean) => void) => answer(false) },
    Appearance: { getColorScheme: () => theme },
    IntentAndroid: linking,
    LinkingManager: linking,
    NitroModules: {
      install: () => {
        global.NitroModulesProxy = {
          createHybridObject: (name: string) => standIn(hybrids[name]?.() ?? {}),
          isHybridObject: () => false,
          hasHybridObject: () => true,
        }
      },
    },
    WorkletsModule: { installTurboModule: () => Boolean((global.__workletsModuleProxy = anything())) },
    ReanimatedModule: { installTurboModule: () => Boolean((global.__reanimatedModuleProxy = anything())) },
    RNCNetInfo: { getCurrentState: async () => ({ type: 'wifi', isConnected: true, isInternetReachable: true, details: {} }) },
    OneSignal: {
      permissionNative: async () => 2,
      requestNotificationPermission: async () => true,
      getPushSubscriptionId: async () => 'phone',
    },
    PlatformLocalStorage: {
      getAllKeys: (answer: (error: null, keys: string[]) => void) => answer(null, []),
      multiGet: (keys: string[], answer: (error: null, found: [string, null][]) => void) =>
        answer(
          null,
          keys.map((key) => [key, null]),
        ),
      multiSet: (_: object, answer: (error: null) => void) => answer(null),
    },
    RNKeychainManager: {
      getSupportedBiometryType: async () => null,
      setGenericPasswordForOptions: async () => ({}),
      resetGenericPasswordForOptions: async () => true,
    },
    NativeRNFBTurboAnalytics: { logEvent: async () => {} },
  }
  return (name: string) => standIn({ getConstants: () => constants[name] ?? {}, ...own[name] })
}

type Send = (url: string, request: RequestInit) => Promise<Response>

/** Expo's native modules, which the app finds in `global.expo`. All its requests go through `send`. */
export function expoModules(bufferOf: (bytes: Buffer) => ArrayBuffer, send: Send) {
  class Emitter {
    addListener = () => ({ remove() {} })
  }
  /** The response to a `NativeRequest`. As on Android, the request only has the headers that the app sets. */
  class NativeResponse extends Emitter {
    response?: Response
    get status() {
      return this.response!.status
    }
    get _rawHeaders() {
      return Array.from(this.response!.headers)
    }
    text() {
      return this.response!.text()
    }
    async arrayBuffer() {
      return bufferOf(Buffer.from(await this.response!.arrayBuffer()))
    }
    /**
     * Returns the whole body at once. Expo's response class overrides `arrayBuffer`, and its version would throw here, because it
     * takes the body for read already.
     */
    async startStreaming() {
      return new Uint8Array(await NativeResponse.prototype.arrayBuffer.call(this))
    }
  }
  class NativeRequest {
    answer: NativeResponse
    constructor(answer: NativeResponse) {
      this.answer = answer
    }
    async start(url: string, { method, headers }: RequestInit, body: Uint8Array | null) {
      this.answer.response = await send(url, { method, headers, body: body && Buffer.from(body) })
    }
    cancel() {}
  }
  const own: Record<string, object> = {
    ExpoFetchModule: { NativeResponse, NativeRequest },
    ExpoApplication: {
      applicationId: 'network.vantorel.app.dev',
      nativeApplicationVersion: '1.0.0',
      nativeBuildVersion: '1',
      getAndroidId: () => 'phone',
    },
    ExpoLocalization: { getLocales: () => [{ languageTag: 'en-US' }] },
    ExpoUpdates: { isEnabled: false, manifest: {}, manifestString: '{}' },
    ExponentConstants: { manifest: '{}' },
    NativeModulesProxy: {},
  }
  const modules = new Proxy(own, { get: (_, name) => (typeof name === 'string' ? standIn(own[name] ?? {}) : undefined) })
  const validAttributes = { source: true, contentFit: true }
  const getViewConfig = () => ({ validAttributes, directEventTypes: {} })
  return { EventEmitter: Emitter, SharedObject: Emitter, SharedRef: Emitter, NativeModule: Emitter, modules, getViewConfig }
}
