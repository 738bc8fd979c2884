import { NavigationContext } from '@react-navigation/native'
import { useContext, useEffect } from 'react'
import { strings } from '@/i18n/strings'
import { splash } from '@/platform/splash'
import { HeaderView } from '@/ui/pages/HeaderView'
import { Icon } from '@/ui/icons/Icon'
import { PageNotice } from '@/ui/pages/PageNotice'
import { Text } from '@/ui/text/Text'

/** Shown in place of a page or a tab that threw an error while it rendered. */
export function PageFailure({ error, onRetry }: { error: Error; onRetry: () => void }) {
  // A tab needs no header with a back button, since the tab bar stays visible.
  const isPage = useContext(NavigationContext)?.getState().type === 'stack'
  useEffect(() => splash.hide(), []) // If the app starts with this page, nothing else hides the splash screen.
  return (
    <PageNotice
      header={isPage && <HeaderView />}
      picture={<Icon name="IconAlien" size={160} />}
      title={strings('error_boundary.strange_creatures_has_just_evaded')}
      text={strings('error_boundary.they_are_endangering_the_system')}
      action={{ title: strings('error_boundary.try_again'), onPress: onRetry }}
    >
      <Text label={error.message} twClassName="mt-4 text-center text-negativePrimary" />
    </PageNotice>
  )
}
