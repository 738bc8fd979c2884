/** In characters as they are saved. All that an honest service names of a kind stays far below. */
const MOST = 1_000_000

/**
 * For what others name and the app keeps beside what they have named before. Whoever names something else each time would fill the
 * phone, and without room to save nobody can open his wallet.
 */
export const isTooMuch = (kept: object) => JSON.stringify(kept).length > MOST
