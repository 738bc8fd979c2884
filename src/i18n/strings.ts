import en from './en.json'

type Table = { [key: string]: string | Table }

/** The text under a key such as "general.just_now", with its placeholders filled in. What is no key comes back unchanged. */
export function strings(key: string, values: Record<string, string | number> = {}) {
  const text = key.split('.').reduce<string | Table | undefined>((table, name) => (table as Table)?.[name], en)
  if (typeof text !== 'string') return key
  return text.replace(/{{(\w+)}}/g, (placeholder, name) => String(values[name] ?? placeholder))
}
