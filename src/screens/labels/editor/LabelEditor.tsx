import { type RouteProp, useRoute } from '@react-navigation/native'
import { useState } from 'react'
import { useStore } from 'react-redux'
import type { RouteParams } from '@/config/routes'
import { deletePrivateLabel } from '@/data/label/requests'
import { ownLabelSelector } from '@/data/label/selectors'
import type { RootState } from '@/data/state'
import { strings } from '@/i18n/strings'
import { LabelForm } from '@/screens/labels/LabelForm'
import { useLabelForm } from '@/screens/labels/useLabelForm'
import { EditorPage } from './EditorPage'
import { PerOpening } from './PerOpening'

/** Creates a label for an address, or edits one of the user's labels. */
export const LabelEditor = () => (
  <PerOpening>
    <Editor />
  </PerOpening>
)

function Editor() {
  const store = useStore<RootState>()
  const { label_id, name, address, color } = useRoute<RouteProp<RouteParams, 'CREATE_LABEL'>>().params ?? {}
  const [stored] = useState(() => ownLabelSelector(store.getState(), label_id))
  const form = useLabelForm({ stored, start: { name, address, icon: color } })
  return (
    <EditorPage
      title={strings(stored ? 'label.edit_label' : 'label.create_label')}
      action={strings(stored ? 'label.edit' : 'label.create')}
      canSave={form.canSave}
      isSaving={form.isSaving}
      hasFailed={form.hasFailed}
      save={async () => Boolean(await form.save())}
      removal={
        stored && {
          request: () => deletePrivateLabel(stored),
          name: stored.name,
          removed: () => strings('label.delete_label_success', { label: stored.name }),
        }
      }
    >
      <LabelForm form={form} isStored={Boolean(stored)} />
    </EditorPage>
  )
}
