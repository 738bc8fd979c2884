// Makes Node resolve imports like the browser build: `@/` is src, and `x.web.ts` comes before `x.ts`.
import { existsSync } from 'node:fs'
import { registerHooks } from 'node:module'

const src = new URL('../src/', import.meta.url)

registerHooks({
  resolve(name, context, next) {
    const own = name.startsWith('@/') ? new URL(name.slice(2), src) : name.startsWith('.') && new URL(name, context.parentURL)
    const file = own && ['.web.ts', '.ts'].map((ending) => new URL(own + ending)).find((url) => existsSync(url))
    const found = next(file?.href ?? name, context)
    return name.endsWith('.json') ? { ...found, importAttributes: { type: 'json' } } : found
  },
})
