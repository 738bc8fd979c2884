import { useState } from 'react'
import { labelColours, type OnchainEntity } from '@/data/label/records'
import { checkValidEntityName, createPrivateEntity, updatePrivateEntity } from '@/data/label/requests'
import { strings } from '@/i18n/strings'
import { analytics } from '@/platform/analytics'
import { useSubmit } from '@/screens/useSubmit'
import { useCheck } from '@/ui/useCheck'
import type { Picked } from './PickLabels'

type Draft = { name: string; icon: string; labels: Picked[] }

/** An entity that is being made, or changed when `stored` is given. */
export function useEntityForm(stored?: OnchainEntity) {
  const [draft, setDraft] = useState<Draft>({
    name: stored?.name ?? '',
    icon: stored?.icon || labelColours[0],
    labels: stored?.label_wallets ?? [],
  })
  const { verdict, isChecking } = useCheck(checkValidEntityName, draft.name, stored?.name)
  const isTaken = verdict === false

  const { submit, isSubmitting, hasFailed } = useSubmit(draft, { showsRefusal: true, bottomMargin: 90 })
  /** Says whether it was saved, and the form still holds it. */
  const save = async () => {
    const { name, icon, labels } = draft
    const entity = { name, icon, label_ids: labels.map(({ label_id }) => label_id) }
    const request = stored ? updatePrivateEntity({ ...entity, entity_id: stored.entity_id }) : createPrivateEntity(entity)
    const saved = await submit(request, {
      done() {
        if (stored) return strings('entities.update_entity_success', { entity: stored.name })
        analytics.event('create_entity', { name })
        return strings('entities.create_entity_success', { entity: name })
      },
      failed: () => strings('mishap.not_saved', { name }),
    })
    return saved !== undefined
  }
  return {
    draft,
    change: (changed: Partial<Draft>) => setDraft({ ...draft, ...changed }),
    nameError: isTaken ? strings('entities.name_already_exists') : '',
    isCheckingName: isChecking,
    canSave: draft.name !== '' && draft.labels.length > 0 && !isChecking && !isTaken,
    isSaving: isSubmitting,
    hasFailed,
    save,
  }
}
