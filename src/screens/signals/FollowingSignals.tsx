import { takeInNewFollowingSignals } from '@/data/signals/actions'
import { getFollowingSignals, getNewFollowingSignals } from '@/data/signals/requests'
import { followingSignalsSelector, newFollowingSignalsSelector } from '@/data/signals/selectors'
import { useAppDispatch, useAppSelector } from '@/data/useAppSelector'
import { SuggestedAlertView } from '@/screens/alerts/SuggestedAlertView'
import { useRequest } from '@/store/useRequest'
import { SignalFeed } from './SignalFeed'

const PAGE = 5

/** The signals that match the user's alerts. */
export function FollowingSignals() {
  const dispatch = useAppDispatch()
  const request = useRequest(getFollowingSignals, { item_per_page: PAGE })
  return (
    <SignalFeed
      signals={useAppSelector(followingSignalsSelector)}
      newer={useAppSelector(newFollowingSignalsSelector)}
      request={request}
      lookForNewer={() => dispatch(getNewFollowingSignals({ item_per_page: PAGE }))}
      takeInNewer={() => dispatch(takeInNewFollowingSignals())}
      empty={<SuggestedAlertView />}
    />
  )
}
