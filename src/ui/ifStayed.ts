import { isEqual } from 'es-toolkit'
import { navigationRef } from './navigation'
import { openQuestions } from './sheets/askInSheet'

const currentPage = () => {
  const route = navigationRef.getCurrentRoute()
  return [route?.key, route?.params]
}

/**
 * Keeps a page or sheet from opening too late: `const open = ifStayed(() => navigate(...))`, created before a wait, does nothing
 * if the user has meanwhile gone to another page or opened another sheet.
 */
export function ifStayed<Args extends unknown[]>(open: (...args: Args) => unknown) {
  const before = currentPage()
  const questions = openQuestions()
  return (...args: Args) => {
    const hasStayed = isEqual(currentPage(), before) && openQuestions().every((question) => questions.includes(question))
    if (hasStayed) open(...args)
  }
}
