const GLIDE_MS = 300
const none = () => {}
let end = none

/** Animates from one layout to the next. `draw` gets the remaining share of the way, from 1 down to 0. */
export function glide(draw: (left: number) => void) {
  end()
  const start = performance.now()
  let frame = 0
  const step = () => {
    const share = (performance.now() - start) / GLIDE_MS
    if (share >= 1) return end()
    draw((1 - share) ** 3)
    frame = requestAnimationFrame(step)
  }
  end = () => {
    cancelAnimationFrame(frame)
    end = none
    draw(0)
  }
  if (matchMedia('(prefers-reduced-motion: reduce)').matches) end()
  else step()
}

/** Ends a running animation at once, in its final state. */
export const endGlide = () => end()
