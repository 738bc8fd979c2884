import type { Splash } from './splash.types'

export const splash: Splash = {
  hide() {
    const picture = document.getElementById('splash') // public/index.html has it.
    if (!picture) return
    picture.style.opacity = '0'
    picture.ontransitionend = () => picture.remove()
  },
}
