import { type RouteProp, useRoute } from '@react-navigation/native'
import type { RouteParams } from '@/config/routes'
import { labelColours } from '@/data/label/records'
import { deletePrivateLabel } from '@/data/label/requests'
import { useAppDispatch } from '@/data/useAppSelector'
import { strings } from '@/i18n/strings'
import { LabelForm } from '@/screens/labels/LabelForm'
import { useLabelForm } from '@/screens/labels/useLabelForm'
import { outcomeOf } from '@/store/runner'
import { EditorPage } from './EditorPage'

/** Names an address, or changes the name that the user has given it. */
export function LabelEditor() {
  const dispatch = useAppDispatch()
  const { label_id, name = '', address = '', color } = useRoute<RouteProp<RouteParams, 'CREATE_LABEL'>>().params ?? {}
  const stored = label_id ? { name, address, icon: color || labelColours[0] } : undefined
  const form = useLabelForm({ stored, address })
  return (
    <EditorPage
      title={strings(stored ? 'label.edit_label' : 'label.create_label')}
      action={strings(stored ? 'label.edit' : 'label.create')}
      canSave={form.canSave}
      isSaving={form.isSaving}
      hasFailed={form.hasFailed}
      save={async () => Boolean(await form.save())}
      removal={
        label_id
          ? {
              remove: async () => (await outcomeOf(dispatch(deletePrivateLabel({ label_id })))).as === 'done',
              removed: strings('label.delete_label_success', { label: name }),
            }
          : undefined
      }
    >
      <LabelForm form={form} isStored={Boolean(stored)} />
    </EditorPage>
  )
}
