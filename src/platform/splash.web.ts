import type { Splash } from './splash.types'

export const splash: Splash = {
  hide() {
    const picture = document.getElementById('splash') // Defined in public/index.html.
    if (!picture) return
    picture.style.opacity = '0'
    picture.ontransitionend = () => picture.remove()
  },
}
