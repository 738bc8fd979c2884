/** The fields of React's Fiber that are read here. */
export type Fiber = { type?: unknown; return?: Fiber | null }

const MAX_NAMES = 8
/** Basic components. They are not named, because they are in every part of the app. */
const basic = /^(View|Text(Impl)?|Pressable|Touchable|animatedComponent|NativeComponent)$/

/**
 * The names of the app's components around a view, from the inside out. Crash reports contain them, so they never include props
 * or texts, which may be secret.
 */
export function componentNames(view?: Fiber | null) {
  const names: string[] = []
  for (let fiber = view; fiber && names.length < MAX_NAMES; fiber = fiber.return) {
    const name = typeof fiber.type === 'function' ? fiber.type.name : ''
    if (name && !basic.test(name)) names.push(name)
  }
  return names
}
