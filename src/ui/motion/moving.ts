// What moves needs the animation library, which takes long to start: each of these is read when it is first shown.
export { Raised } from '@/ui/sheets/Raised'
export { SlidingToast } from '@/ui/notices/SlidingToast'
