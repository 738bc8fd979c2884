import { askInSheet } from '@/ui/sheets/askInSheet'
import { AlertSheet } from './AlertSheet'
import { CreateAlertSheet } from './CreateAlertSheet'

/** Asks which kind of alert the user wants, then opens the sheet for it. */
export async function createAlert() {
  const subject = await askInSheet(CreateAlertSheet)
  if (subject) await askInSheet(AlertSheet, subject)
}
