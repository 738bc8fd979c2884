import { AlertSheet } from '@/screens/alerts/AlertSheet'
import { createAlert } from '@/screens/alerts/createAlert'
import { askInSheet } from '@/ui/sheets/askInSheet'
import { AlertsSheet } from './AlertsSheet'

/** Shows the user's alerts. There he chooses the one whose finds he wants to see, or all; he can also change one, or add one. */
export async function openAlerts(chosenId: number | undefined, onChoose: (alertId?: string) => void) {
  const next = await askInSheet(AlertsSheet, { chosenId, onChooseAll: () => onChoose() })
  if (next === 'new') await createAlert()
  else if (next && 'edited' in next) await askInSheet(AlertSheet, { alert: next.edited })
  else if (next) onChoose(String(next.chosen.alert_id))
}
