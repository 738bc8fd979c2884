import { askInSheet } from '@/ui/sheets/askInSheet'
import { AlertSheet } from './AlertSheet'
import { CreateAlertSheet } from './CreateAlertSheet'

/** Lets the user choose what to be told of, and opens the sheet for that. */
export async function createAlert() {
  const subject = await askInSheet(CreateAlertSheet)
  if (subject) await askInSheet(AlertSheet, subject)
}
