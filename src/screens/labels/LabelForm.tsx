import { ScrollView, View } from 'react-native'
import { LabelOwner, type OnchainLabel } from '@/data/label/records'
import { strings } from '@/i18n/strings'
import { Announcement } from '@/ui/notices/Announcement'
import { IconButton } from '@/ui/press/IconButton'
import { LabelPicture } from '@/ui/pictures/LabelPicture'
import { Spinner } from '@/ui/motion/Spinner'
import { Text } from '@/ui/text/Text'
import { TextInput } from '@/ui/forms/TextInput'
import { TextType } from '@/ui/text/TextType'
import { useClasses } from '@/ui/theme/theme'
import { ColourChoice } from './ColourChoice'
import type { useLabelForm } from './useLabelForm'

type Props = {
  form: ReturnType<typeof useLabelForm>
  /** The address of a stored label cannot be changed. */
  isStored?: boolean
}

/** The colour of a label, its name and the address that it is for. */
export function LabelForm({ form, isStored = false }: Props) {
  const { draft, change, replaced } = form
  return (
    <ScrollView
      keyboardShouldPersistTaps="handled"
      automaticallyAdjustKeyboardInsets
      style={{ flexShrink: 1 }}
      contentContainerStyle={{ padding: 16, gap: 16 }}
    >
      <ColourChoice chosen={draft.icon} onChoose={(icon) => change({ icon })} />
      <TextInput
        label={strings('label.name')}
        placeholder={strings('label.input_name')}
        stateInput={{ value: draft.name, error: form.nameError }}
        setStateInput={({ value: name }) => change({ name })}
        icons={form.isCheckingName && <Spinner size={20} />}
      />
      <View style={isStored && { opacity: 0.3 }}>
        <TextInput
          type="code"
          label={strings('label.address')}
          placeholder={strings('label.input_address')}
          editable={!isStored}
          stateInput={{ value: draft.address, error: form.addressError }}
          setStateInput={({ value }) => change({ address: value })}
          icons={
            form.isCheckingAddress ? (
              <Spinner size={20} />
            ) : form.checkAgain ? (
              <IconButton icon="IconFillArrowRotateLeft" label={strings('offline_mode.try_again')} onPress={form.checkAgain} />
            ) : undefined
          }
        />
      </View>
      {replaced && <Replaced label={replaced} />}
    </ScrollView>
  )
}

/** Warns that saving replaces the label that the address already has. */
function Replaced({ label: { name, icon, logo_url, label_type } }: { label: OnchainLabel }) {
  const tw = useClasses()
  const isOwn = label_type === LabelOwner.PRIVATE
  const question = strings(isOwn ? 'label.address_already_exists' : 'label.system_address_already_exists')
  return (
    <View role="alert" style={tw('px-4 py-3 gap-2 rounded-lg bg-criticalSecondary')}>
      <Announcement text={`${question} ${name}`} />
      <Text label={question} />
      <View style={tw('flex-row items-center gap-2')}>
        <LabelPicture logo_url={logo_url} icon={icon} size={20} />
        <Text type={TextType.BodyMediumBold} label={name} numberOfLines={1} twClassName="shrink" />
      </View>
    </View>
  )
}
