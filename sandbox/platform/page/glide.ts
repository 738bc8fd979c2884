const GLIDE_MS = 300
const none = () => {}
let end = none

/** Leads from one picture to the next: `draw` gets the share of the way that is left, in the end 0. */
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

/** Shows the next picture at once, if it is not there yet. */
export const endGlide = () => end()
