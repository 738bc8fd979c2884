import alerts from '@/assets/onboarding/alerts.json'
import signals from '@/assets/onboarding/signals.json'
import tokenFlow from '@/assets/onboarding/tokenFlow.json'
import whales from '@/assets/onboarding/whales.json'

/** The animations of the onboarding pages. */
export const Lotties = { aniOnboarding_1: signals, aniOnboarding_2: alerts, aniOnboarding_3: tokenFlow, aniOnboarding_4: whales }
