import { Component, type ComponentType, type ReactNode } from 'react'
import { appState } from '@/platform/appState'
import { crashReporter } from '@/platform/crashReporter'
import { FailedView } from '@/ui/lists/FailedView'

type Props = {
  children: ReactNode
  /** Shown after an error. */
  instead?: ComponentType<{ error: Error; onRetry: () => void }>
  /** What the children show. When it changes, they are rendered again after an error. */
  subject?: unknown
}
type State = { error?: Error }

/** Catches errors from rendering its children, so that the rest of the app keeps working, and offers to try again. */
export class ErrorBoundary extends Component<Props, State> {
  override state: State = {}
  private unwatch = () => {}

  static getDerivedStateFromError = (error: Error): State => ({ error })

  override componentDidMount() {
    // Retries when the user leaves the app, so that they may come back to a page that works.
    this.unwatch = appState.watch((isActive) => {
      if (!isActive) this.reset()
    })
  }
  override componentDidUpdate({ subject }: Props) {
    if (subject !== this.props.subject) this.reset()
  }
  override componentDidCatch(error: Error) {
    crashReporter.error(error)
  }
  override componentWillUnmount() {
    this.unwatch()
  }
  private reset = () => {
    if (this.state.error) this.setState({ error: undefined })
  }

  override render() {
    const { children, instead: Instead = FailedView } = this.props
    const { error } = this.state
    return error ? <Instead error={error} onRetry={this.reset} /> : children
  }
}
