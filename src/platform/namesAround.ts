/** A component as React has drawn it. */
export type Drawn = { type?: unknown; return?: Drawn | null }

const MOST = 8
/** Everything is made of these. */
const material = /^(View|Text(Impl)?|Pressable|Touchable|animatedComponent|NativeComponent)$/

/** The app's components around a view, from the inside out: as the code calls them, and nothing of what they show. */
export function namesAround(view?: Drawn | null) {
  const names: string[] = []
  for (let part = view; part && names.length < MOST; part = part.return) {
    const name = typeof part.type === 'function' ? part.type.name : ''
    if (name && !material.test(name)) names.push(name)
  }
  return names
}
