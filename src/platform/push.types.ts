/** The service through which the back end sends notifications. */
export type Push = {
  start: (applicationId: string) => void
  /** The service's id for this phone. Empty until the phone is registered. */
  phoneId: () => Promise<string>
  /** Asks the user, unless they have answered before. */
  askPermission: () => Promise<boolean>
  /** Whether the user has refused notifications. False when they have not been asked yet. */
  isDenied: () => Promise<boolean>
  /**
   * Makes iOS open the URL of each notification that the user presses, including the one that started the app. Call it when the
   * app listens for links. The service by itself would open the URL too early, and the app would miss it.
   */
  openPressed: () => void
  /** Removes the app's notifications from the notification drawer. Only has an effect on Android. */
  clear: () => void
}
