import { useIsFocused } from '@react-navigation/native'
import { syncQuestWithoutDebounce } from '@/data/user/requests'
import { useRequest } from '@/store/useRequest'
import { usePolling } from '@/ui/usePolling'

const SYNC_MS = 5000

/** Keeps the quests up to date while their page is in front. Most answers bring nothing new, and nothing is drawn again. */
export function useQuestSync() {
  const quests = useRequest(syncQuestWithoutDebounce)
  usePolling(quests.renew, SYNC_MS, useIsFocused())
  return quests
}
