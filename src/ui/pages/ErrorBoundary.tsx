import { Component, type ComponentType, type ReactNode } from 'react'
import { appState } from '@/platform/appState'
import { crashReporter } from '@/platform/crashReporter'
import { FailedView } from '@/ui/lists/FailedView'

type Props = {
  children: ReactNode
  /** What stands there after a failure. */
  instead?: ComponentType<{ error: Error; onRetry: () => void }>
  /** What the content shows: with another subject it is tried again. */
  subject?: unknown
}
type State = { error?: Error }

/** Keeps a failure of what is drawn in it to its own place, and offers to draw that anew. */
export class ErrorBoundary extends Component<Props, State> {
  override state: State = {}
  private unwatch = () => {}

  static getDerivedStateFromError = (error: Error): State => ({ error })

  override componentDidMount() {
    // Who comes back to the app later finds it whole.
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
