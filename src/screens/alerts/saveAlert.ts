import type { Dispatch } from '@reduxjs/toolkit'
import { delay } from 'es-toolkit'
import type { AlertTarget } from '@/data/alerts/records'
import { type AlertToSave, deleteOnchainAlert, setOnchainAlert } from '@/data/alerts/requests'
import { analytics } from '@/platform/analytics'
import { outcomeOf } from '@/store/runner'

/** By then the sheet has gone, and what follows does not cover it while it leaves. */
const PAUSE_MS = 500

/** Saves an alert whose sheet has closed. */
export async function saveAlert(dispatch: Dispatch, alert: AlertToSave, isNew: boolean) {
  await delay(PAUSE_MS)
  const { as } = await outcomeOf(dispatch(setOnchainAlert(alert)))
  if (isNew && as === 'done') analytics.event('set_alert', { type: alert.alert_type })
}

export async function removeAlert(dispatch: Dispatch, { alert_type, alert_target }: AlertTarget) {
  await delay(PAUSE_MS)
  dispatch(deleteOnchainAlert({ alert_type, alert_target }))
}
