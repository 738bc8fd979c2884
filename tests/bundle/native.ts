// What a phone's bundle finds in place of all that is native. It answers just enough for the app to start and to draw its pages.
import * as crypto from 'node:crypto'
import { screen, theme } from './device'

/** For what nobody waits for: it can be called, read and made without end, and never is a promise. */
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

/** Some operations of a module; all others are anything. */
const having = (own: object) => {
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
/** What the app has saved, as text. */
export const saved = () => String(kept.get('redux-state') ?? '')
/** Has the app start as if it had saved this. */
export const save = (state: object) => void kept.set('redux-state', JSON.stringify(state))

/** The links that the app has handed to the system. It says of none whether there is an app for it, as phones do unless they are told before. */
export const opened: string[] = []
const linking = {
  getInitialURL: async () => null,
  canOpenURL: async () => false,
  openURL: async (url: string) => void opened.push(url),
}

type Cipher = { isCipher: boolean; cipherType: string; cipherKey: ArrayBuffer; iv: ArrayBuffer; authTagLen?: number }

/** The modules of a phone. `global` is that of its engine, whose own buffers are asked for by `bufferOf`. */
export function phoneModules(global: any, bufferOf: (bytes: Buffer) => ArrayBuffer, tell: (failure: string) => void) {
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
        init: (_: number, given: ArrayBuffer) => Boolean((key = given)),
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
    ExceptionsManager: { reportException: ({ message }: { message: string }) => tell(message) },
    AppState: { getCurrentAppState: (answer: (now: object) => void) => answer({ app_state: 'active' }) },
    AccessibilityInfo: { isReduceMotionEnabled: (answer: (is: boolean) => void) => answer(false) },
    Appearance: { getColorScheme: () => theme },
    IntentAndroid: linking,
    LinkingManager: linking,
    NitroModules: {
      install: () => {
        global.NitroModulesProxy = {
          createHybridObject: (name: string) => having(hybrids[name]?.() ?? {}),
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
  return (name: string) => having({ getConstants: () => constants[name] ?? {}, ...own[name] })
}

type Send = (url: string, request: RequestInit) => Promise<Response>

/** The modules of Expo, which has a way of its own to the native side. What the app asks of the network goes through `send`. */
export function expoModules(bufferOf: (bytes: Buffer) => ArrayBuffer, send: Send) {
  class Emitter {
    addListener = () => ({ remove() {} })
  }
  /** An answer, and what brings it. Neither adds a header of its own, as on Android. */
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
    /** A body comes as a whole here. The app's own answer extends this one, and would take its buffer for one that is read twice. */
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
  const modules = new Proxy(own, { get: (_, name) => (typeof name === 'string' ? having(own[name] ?? {}) : undefined) })
  const validAttributes = { source: true, contentFit: true }
  const getViewConfig = () => ({ validAttributes, directEventTypes: {} })
  return { EventEmitter: Emitter, SharedObject: Emitter, SharedRef: Emitter, NativeModule: Emitter, modules, getViewConfig }
}
