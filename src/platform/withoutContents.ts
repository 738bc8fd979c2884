import type { Breadcrumb } from '@sentry/react-native'

type Pressed = { name?: string }

/** A step before a crash, as its report may tell of it. */
export function withoutContents({ data, ...step }: Breadcrumb): Breadcrumb {
  // Of what was pressed the names of its components. The labels are what a screen reader says: digits of the passcode, words
  // of a phrase.
  if (Array.isArray(data?.path)) {
    const path = (data.path as Pressed[]).flatMap(({ name }) => name ?? [])
    return { ...step, message: path[0], data: { path } }
  }
  // What was asked for goes without saying whose address or which token it was about.
  const { url } = data ?? {}
  return { ...step, data: typeof url === 'string' ? { ...data, url: url.replace(/[?#].*/s, '') } : data }
}
