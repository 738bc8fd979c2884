import { Lotties } from '@/ui/pictures/Lotties'

/** What the slides say: a word in colour, the rest of the title, and a sentence below. */
export const ONBOARDING_LIST = [1, 2, 3, 4].map((number) => ({
  highlight: `onboarding.highlight_${number}`,
  title: `onboarding.title_${number}`,
  subTitle: `onboarding.sub_title_${number}`,
  film: Lotties[`aniOnboarding_${number as 1 | 2 | 3 | 4}`],
}))
export const lastSlide = ONBOARDING_LIST.length - 1
