/** So many seconds the wallet stays open, and so long a phrase that was typed stays where it is: then others may have the phone. */
export const OPEN_S = 300

/** Whether that is over, by the phone's clock. Below zero it has been turned back since: there is no telling for how long. */
export function isOver(since: number) {
  const passedMs = Date.now() - since
  return passedMs < 0 || passedMs >= OPEN_S * 1000
}
