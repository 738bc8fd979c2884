import { Component, type ReactNode } from 'react'
import { strings } from '@/i18n/strings'
import { appState } from '@/platform/appState'
import { crashReporter } from '@/platform/crashReporter'
import { HeaderView } from '@/ui/HeaderView'
import { Icon } from '@/ui/icons/Icon'
import { PageNotice } from '@/ui/PageNotice'
import { Text } from '@/ui/Text'

type State = { error?: Error }

/** When something fails while it is drawn, this page says so and offers to draw everything anew. */
export class ErrorBoundary extends Component<{ children: ReactNode }, State> {
  override state: State = {}
  private unwatch = () => {}

  static getDerivedStateFromError = (error: Error): State => ({ error })

  override componentDidMount() {
    // Who comes back to the app later finds it whole.
    this.unwatch = appState.watch((isActive) => {
      if (!isActive && this.state.error) this.reset()
    })
  }
  override componentDidCatch(error: Error) {
    crashReporter.error(error)
  }
  override componentWillUnmount() {
    this.unwatch()
  }
  private reset = () => this.setState({ error: undefined })

  override render() {
    const { error } = this.state
    if (!error) return this.props.children
    return (
      <>
        <HeaderView onBack={this.reset} />
        <PageNotice
          picture={<Icon name="IconAlien" size={160} />}
          title={strings('error_boundary.strange_creatures_has_just_evaded')}
          text={strings('error_boundary.they_are_endangering_the_system')}
          action={{ title: strings('error_boundary.try_again'), onPress: this.reset }}
        >
          <Text label={error.message} twClassName="mt-4 text-center text-negativePrimary" />
        </PageNotice>
      </>
    )
  }
}
