type Versions = {
  /** The build that is running. */
  build: number
  /** The oldest build that may still run, and the newest one. 0 when unknown. */
  min: number
  latest: number
  skipped: number[]
  /** A mandatory update of the JavaScript code is available. */
  isCodeOwed: boolean
}

/** What the user is asked to install: a required build from the store, a required code update, or a build that they may skip. */
export function updateOffer({ build, min, latest, skipped, isCodeOwed }: Versions) {
  if (min > build) return 'storeBuildNeeded'
  if (isCodeOwed) return 'codeNeeded'
  if (latest > build && !skipped.includes(latest)) return 'storeBuild'
  return undefined
}
