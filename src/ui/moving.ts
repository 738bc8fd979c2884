// What moves needs the animation library, which takes long to start: each of these is read when it is first shown.
export { Raised } from './sheets/Raised'
export { SlidingToast } from './SlidingToast'
