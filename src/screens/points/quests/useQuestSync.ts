import { useIsFocused } from '@react-navigation/native'
import { syncQuestWithoutDebounce } from '@/data/user/requests'
import { useRequest } from '@/store/useRequest'
import { usePolling } from '@/ui/usePolling'

const SYNC_MS = 5000

/** Polls the quests while their page is in front. An unchanged answer does not cause a render. */
export function useQuestSync() {
  const quests = useRequest(syncQuestWithoutDebounce)
  usePolling(quests.renew, SYNC_MS, useIsFocused())
  return quests
}
