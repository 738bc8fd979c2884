import { useState } from 'react'
import { ToastTypes } from '@/config/toastTypes'
import { labelColours, type OnchainEntity } from '@/data/label/records'
import { checkValidEntityName, createPrivateEntity, updatePrivateEntity } from '@/data/label/requests'
import { tellOutcome } from '@/data/toast/slice'
import { useAppDispatch } from '@/data/useAppSelector'
import { strings } from '@/i18n/strings'
import { analytics } from '@/platform/analytics'
import { outcomeOf } from '@/store/runner'
import { useCheck } from '@/ui/useCheck'
import type { Picked } from './PickLabels'

type Draft = { name: string; icon: string; labels: Picked[] }

/** An entity that is being made, or changed when `stored` is given. */
export function useEntityForm(stored?: OnchainEntity) {
  const dispatch = useAppDispatch()
  const [draft, setDraft] = useState<Draft>({
    name: stored?.name ?? '',
    icon: stored?.icon || labelColours[0],
    labels: stored?.label_wallets ?? [],
  })
  const [isSaving, setSaving] = useState(false)
  const [hasFailed, setFailed] = useState(false)
  const { verdict, isChecking } = useCheck(checkValidEntityName, draft.name, stored?.name)
  const isTaken = verdict === false

  /** Says whether it was saved. */
  const save = async () => {
    const { name, icon, labels } = draft
    const entity = { name, icon, label_ids: labels.map(({ label_id }) => label_id) }
    setSaving(true)
    const request = stored ? updatePrivateEntity({ ...entity, entity_id: stored.entity_id }) : createPrivateEntity(entity)
    const { as } = await outcomeOf(dispatch(request))
    setSaving(false)
    setFailed(as !== 'done')
    if (as !== 'done') return false
    const message = stored
      ? strings('entities.update_entity_success', { entity: stored.name })
      : strings('entities.create_entity_success', { entity: name })
    dispatch(tellOutcome({ type: ToastTypes.SUCCESS, message, bottomMargin: 90 }))
    if (!stored) analytics.event('create_entity', { name })
    return true
  }
  return {
    draft,
    change: (changed: Partial<Draft>) => setDraft({ ...draft, ...changed }),
    nameError: isTaken ? strings('entities.name_already_exists') : '',
    isCheckingName: isChecking,
    canSave: draft.name !== '' && draft.labels.length > 0 && !isChecking && !isTaken,
    isSaving,
    hasFailed,
    save,
  }
}
