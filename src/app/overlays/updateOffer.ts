type Versions = {
  /** The build that is running. */
  build: number
  /** The lowest that may still run, and the newest; 0 when unknown. */
  min: number
  latest: number
  skipped: number[]
  /** New code is waiting that the app must not run without. */
  isCodeOwed: boolean
}

/** What the user is asked to install: a build from the store that is needed, new code that is, or a build that may be skipped. */
export function updateOffer({ build, min, latest, skipped, isCodeOwed }: Versions) {
  if (min > build) return 'storeBuildNeeded'
  if (isCodeOwed) return 'codeNeeded'
  if (latest > build && !skipped.includes(latest)) return 'storeBuild'
  return undefined
}
