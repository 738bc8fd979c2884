import { takeInNewLatestSignals } from '@/data/signals/actions'
import { getLatestSignals, getNewLatestSignals } from '@/data/signals/requests'
import { latestSignalsSelector, newLatestSignalsSelector } from '@/data/signals/selectors'
import { useAppDispatch, useAppSelector } from '@/data/useAppSelector'
import { strings } from '@/i18n/strings'
import { FeedAlertCard } from '@/screens/alerts/FeedAlertCard'
import { SuggestionsCard } from '@/screens/alerts/SuggestionToFollow'
import { useRequest } from '@/store/useRequest'
import { SignalFeed } from './SignalFeed'

const PAGE = 5

/** Every signal that the service publishes. */
export function LatestSignals() {
  const dispatch = useAppDispatch()
  const request = useRequest(getLatestSignals, { limit: PAGE })
  const signals = useAppSelector(latestSignalsSelector)
  return (
    <SignalFeed
      signals={signals}
      newer={useAppSelector(newLatestSignalsSelector)}
      request={request}
      lookForNewer={() => dispatch(getNewLatestSignals({ limit: PAGE }))}
      takeInNewer={() => dispatch(takeInNewLatestSignals())}
      header={signals.length || !request.loading ? <FeedAlertCard /> : undefined}
      empty={strings('home.signals.no_signals')}
      afterFifth={<SuggestionsCard />}
    />
  )
}
