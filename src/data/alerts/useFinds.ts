import { useAppSelector } from '@/data/useAppSelector'
import { useAnswer } from '@/store/useRequest'
import type { OnchainAlertData } from './records'
import { getTransactionByAlertConfig } from './requests'
import { seenFindSelector } from './selectors'

/** Everything that the user's alerts have found, and how many of the ten newest entries are unread. */
export function useFinds() {
  const { record, ...request } = useAnswer(getTransactionByAlertConfig, {})
  const seen = useAppSelector(seenFindSelector)
  const isNew = (find: OnchainAlertData) => isUnread(find, seen)
  return { ...request, finds: record?.items, unread: (record?.items ?? []).slice(0, 10).filter(isNew).length }
}

const isUnread = ({ read, alert_data_id }: OnchainAlertData, seen: number) => read === false && alert_data_id > seen
/** The ids of the alert results that the user has not seen yet. */
export function useUnreadOf(finds: OnchainAlertData[]) {
  const seen = useAppSelector(seenFindSelector)
  return finds.filter((find) => isUnread(find, seen)).map(({ alert_data_id }) => alert_data_id)
}
