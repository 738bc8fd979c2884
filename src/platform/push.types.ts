/** The service through which the back end sends notifications. */
export type Push = {
  start: (applicationId: string) => void
  /** The service's id of this phone; empty until it has one. */
  phoneId: () => Promise<string>
  /** Asks the user, unless the answer is known. */
  askPermission: () => Promise<boolean>
  /** Whether the user has said no. Where he has not been asked yet, he has not. */
  isDenied: () => Promise<boolean>
  /**
   * From now on an iPhone opens the addresses of pressed notifications, also of the one that has started the app. To be called when
   * the app hears links: the service by itself opens them before that, and nobody would come.
   */
  openPressed: () => void
  /** Takes the app's notifications off the system's list where the app's own list has them all: on Android. */
  clear: () => void
}
