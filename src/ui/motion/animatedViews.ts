// These need Reanimated, which is slow to load: they are not part of the code for the first screen.
export { OpenLayer } from '@/ui/sheets/OpenLayer'
export { SlidingToast } from '@/ui/notices/SlidingToast'
