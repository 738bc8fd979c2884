import { useState } from 'react'
import { labelColours, type OnchainEntity } from '@/data/label/records'
import { checkValidEntityName, createPrivateEntity, getPrivateEntities, updatePrivateEntity } from '@/data/label/requests'
import { useAppDispatch } from '@/data/useAppSelector'
import { strings } from '@/i18n/strings'
import { analytics } from '@/platform/analytics'
import { useSubmit } from '@/screens/useSubmit'
import { endOf } from '@/store/runner'
import { useCheck } from '@/ui/forms/useCheck'
import type { Picked } from './PickLabels'

type Draft = { name: string; icon: string; labels: Picked[] }

/** The state of the form that creates an entity, or edits `existing`. */
export function useEntityForm(existing?: OnchainEntity) {
  const dispatch = useAppDispatch()
  const [stored, setStored] = useState(existing)
  const [draft, setDraft] = useState<Draft>({
    name: stored?.name ?? '',
    icon: stored?.icon || labelColours[0],
    labels: stored?.label_wallets ?? [],
  })
  const { verdict, isChecking } = useCheck(checkValidEntityName, draft.name, stored?.name)
  const isTaken = verdict === false

  const { submit, isSubmitting, hasFailed } = useSubmit(draft, { showsRefusal: true, bottomMargin: 90 })
  /**
   * If the user edits the form while its entity is being created, the next save has to update that entity. The back end does not
   * return its id, so it is looked up by name.
   */
  const editCreated = async (createdName: string) => {
    const lists = await endOf(dispatch(getPrivateEntities({})))
    if (lists?.as === 'done') setStored(lists.record?.items.find(({ name }) => name === createdName))
  }
  /** Resolves with true if the entity was saved and the form has not changed since. */
  const save = async () => {
    const { name, icon, labels } = draft
    const entity = { name, icon, label_ids: labels.map(({ label_id }) => label_id) }
    const request = stored ? updatePrivateEntity({ ...entity, entity_id: stored.entity_id }) : createPrivateEntity(entity)
    const saved = await submit(request, {
      done(_, isSeen) {
        if (stored) {
          setStored({ ...stored, name, icon })
          return strings('entities.update_entity_success', { entity: stored.name })
        }
        analytics.event('create_entity', { name })
        if (!isSeen) void editCreated(name)
        return strings('entities.create_entity_success', { entity: name })
      },
      failed: () => strings('mishap.not_saved', { name }),
    })
    return saved !== undefined
  }
  return {
    stored,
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
