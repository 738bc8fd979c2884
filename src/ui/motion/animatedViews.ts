// Views that need Reanimated. It is slow to load, so they are not part of the code for the first screen.
export { OpenLayer } from '@/ui/sheets/OpenLayer'
export { SlidingToast } from '@/ui/notices/SlidingToast'
