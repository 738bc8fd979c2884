/** The service through which the back end sends notifications. */
export type Push = {
  start: (applicationId: string) => void
  /** The service's id of this phone; empty until it has one. */
  phoneId: () => Promise<string>
  /** Asks the user, unless the answer is known. */
  askPermission: () => Promise<boolean>
  isAllowed: () => Promise<boolean>
}
