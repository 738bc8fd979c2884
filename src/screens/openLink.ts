import { AppRoute, isTab } from '@/config/routes'
import { readLink } from '@/data/links/readLink'
import { navigate, openTab } from '@/ui/navigation'
import { asOwner } from './lock/asOwner'

/** Opens a link, from outside or out of the app's own content. The secret phrase is shown to the owner alone. */
export async function openLink(link?: string | null) {
  if (!link) return
  const { route, params } = readLink(link)
  if (route === AppRoute.BACKUP) {
    await asOwner((passcode) => navigate(AppRoute.BACKUP, { passcode }), { afresh: true })
  } else if (isTab(route)) openTab(route)
  else navigate(route, params as never)
}
