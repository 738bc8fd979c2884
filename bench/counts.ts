import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import type { Page } from '@playwright/test'
import { sortedLastIndexBy } from 'es-toolkit/compat'

/** The stack traces from when a module was defined, and from when it first ran. */
type Note = { defined: string; ran: string }
declare global {
  /** Counts what the page has done so far. */
  var counts: {
    modules: Note[]
    components: number
    measured: number
    atTabs?: { modules: number; components: number; bytes: number }
  }
}

/** Makes the page count what it does, which slows it down. */
export const watchCounts = (page: Page) =>
  page.addInitScript(() => {
    if (self !== top) return
    globalThis.counts = { modules: [], components: 0, measured: 0 }
    Error.stackTraceLimit = 12

    // Metro's runtime sets the global function `__d`, and each module calls it to define itself.
    type Factory = (...args: unknown[]) => unknown
    let define: ((factory: Factory, ...others: unknown[]) => void) | undefined
    const watched = (factory: Factory, ...others: unknown[]) => {
      const defined = new Error().stack!
      const noted: Factory = (...args) => {
        counts.modules.push({ defined, ran: new Error().stack! })
        return factory(...args)
      }
      define!(noted, ...others)
    }
    Object.defineProperty(globalThis, '__d', {
      get: () => define && watched,
      set(own) {
        define = own
      },
    })

    // React calls this hook of its developer tools after each commit. Components that have rendered have the first flag set.
    // Where the tree is new or has changed, the children differ from those of the alternate fiber.
    type Fiber = { tag: number; flags: number; child?: Fiber; sibling?: Fiber; alternate?: Fiber }
    const countIn = (parent: Fiber) => {
      for (let fiber = parent.child; fiber; fiber = fiber.sibling) {
        if ([0, 1, 11, 14, 15].includes(fiber.tag) && fiber.flags & 1) counts.components++
        if (fiber.child !== fiber.alternate?.child) countIn(fiber)
      }
    }
    const onCommitFiberRoot = (_: number, root: { current: Fiber }) => countIn(root.current)
    const others = { inject: () => 1, checkDCE: () => {}, onCommitFiberUnmount: () => {}, onPostCommitFiberRoot: () => {} }
    Object.assign(globalThis, { __REACT_DEVTOOLS_GLOBAL_HOOK__: { supportsFiber: true, onCommitFiberRoot, ...others } })

    // Code that reads the size of an element forces the browser to compute the whole layout, if anything has changed.
    const countCalls = (owner: object, name: string, kind: 'get' | 'value') => {
      const known = Object.getOwnPropertyDescriptor(owner, name)!
      const measure = function (this: unknown) {
        counts.measured++
        return known[kind].call(this)
      }
      Object.defineProperty(owner, name, { ...known, [kind]: measure })
    }
    countCalls(Element.prototype, 'getBoundingClientRect', 'value')
    countCalls(HTMLElement.prototype, 'offsetHeight', 'get')

    const observer = new MutationObserver(() => {
      if (!document.querySelector('[role=tab]')) return
      observer.disconnect()
      const scripts = performance.getEntriesByType('resource').filter(({ name }) => name.endsWith('.js'))
      const bytes = scripts.reduce((sum, script) => sum + (script as PerformanceResourceTiming).decodedBodySize, 0)
      counts.atTabs = { modules: counts.modules.length, components: counts.components, bytes }
    })
    observer.observe(document, { childList: true, subtree: true })
  })

type Section = { offset: { line: number }; map: { sources: string[] } }
const maps = new Map<string, Section[]>()

/** The modules in a stack trace, the innermost call first. */
function modulesIn(stack: string, folder: string) {
  return [...stack.matchAll(/(\/_expo\/[^:?]+)[^:]*:(\d+):\d+/g)].map(([, script, line]) => {
    const file = join(folder, `${script}.map`)
    const sections = maps.get(file) ?? (JSON.parse(readFileSync(file, 'utf8')).sections as Section[])
    maps.set(file, sections)
    const at = { offset: { line: Number(line) - 1 } } as Section
    const path = sections[sortedLastIndexBy(sections, at, ({ offset }) => offset.line) - 1]?.map.sources[0] ?? script!
    return path.replace(/^.*(?=node_modules\/)|^\//, '')
  })
}

/** The paths of the modules that have run, each with the module that imported it. */
export const importersOf = (notes: Note[], folder: string) =>
  new Map(
    notes.map(({ defined, ran }) => {
      const [path] = modulesIn(defined, folder)
      return [
        path!,
        modulesIn(ran, folder).find((importer) => importer !== path && !importer.includes('metro-runtime')) ?? 'the start',
      ]
    }),
  )
