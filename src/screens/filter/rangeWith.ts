const secondsOf = (day: Date, ...time: [number, number, number]) => Math.floor(new Date(day).setHours(...time, 0) / 1000)

/** The range after the user has chosen a day for its start or end. If the start passes the end, the end moves along. */
export function rangeWith(range: { from: number; to?: number }, end: 'from' | 'to', day: Date, last = Infinity) {
  const [from, to] = [secondsOf(day, 0, 0, 0), Math.min(last, secondsOf(day, 23, 59, 59))]
  if (end === 'to') return { ...range, to }
  return { from, to: range.to !== undefined && range.to < from ? to : range.to }
}
