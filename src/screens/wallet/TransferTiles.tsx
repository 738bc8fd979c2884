import { Platform } from 'react-native'
import { ESystemFlag } from '@/data/general/records'
import { useAppSelector } from '@/data/useAppSelector'
import { strings } from '@/i18n/strings'
import { askInSheet } from '@/ui/sheets/askInSheet'
import { ComingSoonModal } from '@/ui/sheets/ComingSoonModal'
import { IconTile } from './IconTile'
import { ReceiveSheet } from './ReceiveSheet'

/** Whether the app offers to receive, send and swap. On iOS the back end decides that. */
export function useCanTransfer() {
  const flag = useAppSelector(({ general }) => general.systemFlag)
  return flag === ESystemFlag.NORMAL || Platform.OS === 'android'
}

/** The tiles for receiving, sending and swapping. */
export const TransferTiles = ({ onSend }: { onSend: () => void }) => (
  <>
    <IconTile
      icon="IconArrowBottom"
      title={strings('general.receive')}
      tone="bg-receiveColor"
      onPress={() => void askInSheet(ReceiveSheet)}
    />
    <IconTile icon="IconArrowTopRight" title={strings('general.send')} tone="bg-sendColor" onPress={onSend} />
    <IconTile
      icon="IconSwap"
      title={strings('general.swap')}
      tone="bg-swapColor"
      onPress={() => void askInSheet(ComingSoonModal)}
    />
  </>
)
