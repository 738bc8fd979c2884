import { AppRoute, type RouteParams } from '@/config/routes'
import { strings } from '@/i18n/strings'
import { Button } from '@/ui/press/Button'
import { IconButton } from '@/ui/press/IconButton'
import { navigate } from '@/ui/navigation'

type Props = {
  /** What the graph starts with. */
  about: RouteParams['BUILD_VISUALIZER']
  /** Only the icon, for the bar at the top. */
  isSmall?: boolean
}

/** Opens the page where the user builds a fund-flow graph. */
export function VisualizeButton({ about, isSmall }: Props) {
  const open = () => navigate(AppRoute.BUILD_VISUALIZER, about)
  const title = strings('address_page.visualize')
  return isSmall ? (
    <IconButton icon="IconVisualizer" label={title} onPress={open} />
  ) : (
    <Button size="medium" tone="quiet" icon="IconVisualizer" title={title} onPress={open} />
  )
}
