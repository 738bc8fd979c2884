/**
 * Picks one of three shared formatters by the amount's size without its sign, so -250,000 becomes
 * -250K; usdText puts a dollar sign in front.
 */
const compact = new Intl.NumberFormat('en', { notation: 'compact', maximumSignificantDigits: 3 })
const whole = new Intl.NumberFormat('en', { maximumFractionDigits: 0 })
const small = new Intl.NumberFormat('en', { maximumSignificantDigits: 3 })

/** A number in its usual short form: 4.2M, 18,400, 0.0000112. */
export function short(amount: number) {
  const size = Math.abs(amount)
  return (size >= 100_000 ? compact : size >= 1000 ? whole : small).format(amount)
}

export const usdText = (amount: number) => `$${short(amount)}`
