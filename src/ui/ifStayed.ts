import { isEqual } from 'es-toolkit'
import { navigationRef } from './navigation'
import { openQuestions } from './sheets/askInSheet'

const here = () => {
  const route = navigationRef.getCurrentRoute()
  return [route?.key, route?.params]
}

/**
 * For what opens after a wait: `const open = ifStayed(() => navigate(...))`, made before the wait, opens nothing when the
 * user has meanwhile gone to another page or opened another sheet.
 */
export function ifStayed<Given extends unknown[]>(open: (...given: Given) => unknown) {
  const place = here()
  const questions = openQuestions()
  return (...given: Given) => {
    const hasStayed = isEqual(here(), place) && openQuestions().every((question) => questions.includes(question))
    if (hasStayed) open(...given)
  }
}
