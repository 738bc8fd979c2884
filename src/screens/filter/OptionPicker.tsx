import { type ReactElement, type ReactNode, useState } from 'react'
import { View } from 'react-native'
import type { FilterOption } from '@/config/filterOptions'
import { strings } from '@/i18n/strings'
import { entriesOf } from '@/lib/entriesOf'
import { Icon } from '@/ui/icons/Icon'
import { OptionItem } from '@/ui/forms/OptionItem'
import { Sheet } from '@/ui/sheets/Sheet'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { AppColors } from '@/ui/theme/palette'
import { useClasses } from '@/ui/theme/theme'
import type { Control } from './FilterSheet'

/** The one option without fixed bounds: the user sets them in a second sheet. */
type Custom = {
  option: FilterOption
  /** The bounds that are set now, formatted for display. */
  from: string
  to?: string
  /** The sheet in which the bounds are set. */
  picker: (control: Control) => ReactElement
}
type Props = Control & {
  title: string
  options: FilterOption[]
  chosen: FilterOption
  onChoose: (option: FilterOption) => void
  /** Replaces the option's own text. */
  textOf?: (option: FilterOption) => string
  custom?: Custom
  /** Shown before each option and bound, such as the logo of the token whose amounts they limit. */
  picture?: ReactNode
}

/** Lets the user choose one of a few options, such as a range of time or of amounts. */
export function OptionPicker({ visible, onClose, title, options, chosen, onChoose, custom, picture, ...props }: Props) {
  const { textOf = ({ labelKey }: FilterOption) => strings(labelKey) } = props
  const [isCustom, setCustom] = useState(false)
  const choose = (option: FilterOption) => {
    onClose()
    if (option === custom?.option) setCustom(true)
    else onChoose(option)
  }
  return (
    <>
      <Sheet visible={visible} onClose={onClose} title={title}>
        <View role="radiogroup" style={{ gap: 12 }}>
          {options.map((option) => {
            const isOwn = option === custom?.option
            const text = isOwn ? strings(option.labelKey) : textOf(option)
            return (
              <View key={option.labelKey}>
                <OptionItem
                  picture={isOwn ? undefined : picture}
                  title={text}
                  isSelected={option === chosen}
                  onPress={() => choose(option)}
                />
                {isOwn && option === chosen && <Bounds {...custom} picture={picture} />}
              </View>
            )
          })}
        </View>
      </Sheet>
      {custom?.picker({ visible: isCustom, onClose: () => setCustom(false) })}
    </>
  )
}

function Bounds({ from, to, picture }: Custom & Pick<Props, 'picture'>) {
  const tw = useClasses()
  return (
    <View style={tw('px-3 pt-2 flex-row items-center gap-4')}>
      {entriesOf({ from, to: to ?? '--' }).map(([name, text]) => (
        <View key={name} style={tw('flex-1')}>
          <Text type={TextType.BodySmall} label={strings(`visualizer.${name}`)} twClassName="text-secondary" />
          <View style={tw('flex-row items-center gap-1')}>
            {picture}
            <Text type={TextType.BodySmallBold} label={text} numberOfLines={2} twClassName="shrink" />
          </View>
        </View>
      ))}
      <Icon name="IconPencil" size={16} color={AppColors.accentPrimary} />
    </View>
  )
}
