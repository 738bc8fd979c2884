import { useAppSelector } from '@/data/useAppSelector'
import { strings } from '@/i18n/strings'
import { type Question } from '@/ui/sheets/askInSheet'
import { NetworkModal } from '@/ui/sheets/NetworkModal'

/** Asks for which chain a key is wanted. */
export const ChooseNetwork = ({ answer }: Question<number>) => (
  <NetworkModal
    title={strings('account.select_network_to_export')}
    networks={useAppSelector(({ general }) => general.RPCs)}
    onNetworkPress={({ chain_id }) => answer(chain_id)}
  />
)
