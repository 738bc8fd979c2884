import type { Dispatch } from '@reduxjs/toolkit'
import { delay } from 'es-toolkit'
import type { AlertTarget } from '@/data/alerts/records'
import { type AlertToSave, deleteOnchainAlert, setOnchainAlert } from '@/data/alerts/requests'
import { setPrivateLabel } from '@/data/label/requests'
import { hideLoading, showLoading } from '@/data/ui/slice'
import { analytics } from '@/platform/analytics'
import { endOf } from '@/store/runner'

/** Lets the alert's sheet finish closing, so that no spinner or notice covers its animation. */
const PAUSE_MS = 500

type Label = Parameters<typeof setPrivateLabel>[0]

/**
 * Saves an alert after its sheet has closed. `label` is a new label for its address, which is saved first. If that fails, the
 * alert is saved all the same.
 */
export async function saveAlert(dispatch: Dispatch, alert: AlertToSave, { isNew, label }: { isNew: boolean; label?: Label }) {
  await delay(PAUSE_MS)
  if (label) {
    dispatch(showLoading())
    await endOf(dispatch(setPrivateLabel(label)))
  }
  const end = await endOf(dispatch(setOnchainAlert(alert)))
  if (label) dispatch(hideLoading())
  if (isNew && end?.as === 'done') analytics.event('set_alert', { type: alert.alert_type })
}

export async function removeAlert(dispatch: Dispatch, { alert_type, alert_target }: AlertTarget) {
  await delay(PAUSE_MS)
  dispatch(deleteOnchainAlert({ alert_type, alert_target }))
}
