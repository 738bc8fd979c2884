import { View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import type { OnchainLabel } from '@/data/label/records'
import { strings } from '@/i18n/strings'
import { Button } from '@/ui/press/Button'
import { Text } from '@/ui/text/Text'
import { useClasses } from '@/ui/theme/theme'
import { LabelForm } from './LabelForm'
import { useLabelForm } from './useLabelForm'

type Props = {
  /** The text that the user searched for, an address or a name. It is the form's initial value. */
  search: string
  onDone: (label: Pick<OnchainLabel, 'label_id' | 'name' | 'address' | 'icon'>) => void
}

/** Creates a label in the middle of another task. Needs a sheet without padding. */
export function NewLabel({ search, onDone }: Props) {
  const tw = useClasses()
  const { bottom } = useSafeAreaInsets()
  const form = useLabelForm({ start: /^0x[0-9a-f]*$/i.test(search) ? { address: search } : { name: search } })
  const save = async () => {
    const label = await form.save()
    if (label) onDone(label)
  }
  return (
    <>
      {/* Keeps at least one field visible above the keyboard. The user can scroll to the button. */}
      <View style={{ flexShrink: 1, minHeight: 200 }}>
        <LabelForm form={form} />
      </View>
      <View style={[tw('px-4 pt-3 gap-2 border-t border-line'), { paddingBottom: 16 + bottom }]}>
        {form.hasFailed && (
          <Text role="alert" label={strings('label.something_went_wrong')} twClassName="text-center text-negativePrimary" />
        )}
        <Button title={strings('label.next')} disabled={!form.canSave} isLoading={form.isSaving} onPress={() => void save()} />
      </View>
    </>
  )
}
