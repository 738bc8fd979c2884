import { useAppSelector } from '@/data/useAppSelector'
import { useAnswer } from '@/store/useRequest'
import { getTransactionByAlertConfig } from './requests'
import { seenFindSelector } from './selectors'

/** What all alerts of the user have found, and how many of the ten newest finds he has not seen. */
export function useFinds() {
  const { record, ...request } = useAnswer(getTransactionByAlertConfig, {})
  const seen = useAppSelector(seenFindSelector)
  const isNew = ({ read, alert_data_id }: { read: boolean; alert_data_id: number }) => read === false && alert_data_id > seen
  return { ...request, finds: record?.items, unread: (record?.items ?? []).slice(0, 10).filter(isNew).length }
}
