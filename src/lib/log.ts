/** Short facts about what happened: ids, counts and codes. */
type Facts = Record<string, string | number | boolean>

export function log(tag: string, facts: Facts) {
  if (__DEV__) console.debug(tag, facts)
}
