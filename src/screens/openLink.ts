import { AppRoute, isTab } from '@/config/routes'
import { readLink } from '@/data/links/readLink'
import { passLinkToMain, navigate, openTab, whenGone } from '@/ui/navigation'
import { closeQuestions } from '@/ui/sheets/askInSheet'
import { openBackup } from './backup/openBackup'

const waiting = new Set<string>()
/** Whether something that a link asks for is still to come. Nothing else may take its place in front. */
export const isLinkWaiting = () => waiting.size > 0

/**
 * Opens a link, from outside or out of the app's own content, once no lock screen is in front. However often it is pressed
 * meanwhile, it opens once. The secret phrase is shown to the owner alone.
 */
export async function openLink(link?: string | null) {
  if (!link || waiting.has(link)) return
  waiting.add(link)
  await whenGone(AppRoute.VERIFY_ACCOUNT)
  await open(link)
  waiting.delete(link)
}

async function open(link: string) {
  const { route, params } = readLink(link)
  // A dapp sends its user here, where its question may stand already.
  if (route === AppRoute.MAIN && params?.link && 'uri' in params.link) return passLinkToMain(params.link)
  closeQuestions()
  if (route === AppRoute.BACKUP) await openBackup()
  else if (isTab(route)) openTab(route, params)
  else navigate(route, params as never)
}
