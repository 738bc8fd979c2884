import { showOnchainAlertModal } from '@/data/ui/slice'
import { useAppDispatch } from '@/data/useAppSelector'
import { askInSheet } from '@/ui/sheets/askInSheet'
import { CreateAlertSheet } from './CreateAlertSheet'

/** Lets the user choose what to be told of, and opens the sheet for that. */
export function useCreateAlert() {
  const dispatch = useAppDispatch()
  return async () => {
    const choice = await askInSheet(CreateAlertSheet)
    if (choice) dispatch(showOnchainAlertModal(choice))
  }
}
