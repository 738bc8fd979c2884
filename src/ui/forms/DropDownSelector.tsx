import { useState } from 'react'
import type { StyleProp, ViewStyle } from 'react-native'
import { Icon, type IconName } from '@/ui/icons/Icon'
import { type Choices, DropDownModal, optionText } from '@/ui/sheets/DropDownModal'
import { Spinner } from '@/ui/motion/Spinner'
import { Text, useIsTight } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useAppColor, useClasses } from '@/ui/theme/theme'
import { Touchable } from '@/ui/press/Touchable'

type One<Item> = { isMultiSelect?: false; value?: Item; setValue: (item: Item) => void }
type Many<Item> = { isMultiSelect: true; value: readonly Item[]; setValue: (items: readonly Item[]) => void }
type Props<Item> = Choices<Item> &
  (One<Item> | Many<Item>) & {
    /** The text on the button. By default the chosen item. */
    label?: string
    icon?: IconName
    /** Shows a spinner in place of the arrow while the items, or the data that depends on the choice, are loading. */
    isLoading?: boolean
    style?: StyleProp<ViewStyle>
  }

/** A button that shows the current choice and opens a sheet to change it. */
export function DropDownSelector<Item>({ label, icon, isLoading, style, ...props }: Props<Item>) {
  const { textOf = optionText as (item: Item) => string } = props
  const [isOpen, setIsOpen] = useState(false)
  const close = () => setIsOpen(false)
  const chosen = props.isMultiSelect ? props.value.map(textOf).join(', ') : props.value && textOf(props.value)
  const text = label ?? chosen ?? props.title

  return (
    <>
      <SelectorButton
        label={`${props.title}: ${text}`}
        text={text}
        icon={icon}
        isOpen={isOpen}
        isLoading={isLoading}
        onPress={() => setIsOpen(true)}
        style={style}
      />
      {props.isMultiSelect ? (
        <ManyChoices {...props} visible={isOpen} onClose={close} />
      ) : (
        <DropDownModal
          {...props}
          visible={isOpen}
          onClose={close}
          isSelected={(item) => item === props.value}
          onPress={(item) => {
            props.setValue(item)
            close()
          }}
        />
      )}
    </>
  )
}

type ButtonProps = {
  /** What a screen reader says. */
  label: string
  text: string
  icon?: IconName
  isOpen: boolean
  isLoading?: boolean
  onPress: () => void
  style?: StyleProp<ViewStyle>
}

/** The button that opens a sheet of choices. */
export function SelectorButton({ label, text, icon, isOpen, isLoading, onPress, style }: ButtonProps) {
  const tw = useClasses()
  const colors = useAppColor()
  const isTight = useIsTight() // Selectors are often side by side: on a narrow screen the text needs the space of the icon.
  return (
    <Touchable
      aria-label={label}
      aria-expanded={isOpen}
      disabled={isLoading}
      onPress={onPress}
      style={[tw('h-8 px-2 gap-1 flex-row items-center rounded-lg bg-quiet'), style]}
    >
      {icon && !isTight && <Icon name={icon} size={16} color={colors.iconPrimary} />}
      <Text
        type={TextType.BodySmall}
        numberOfLines={1}
        adjustsFontSizeToFit
        minimumFontScale={0.8}
        twClassName="grow shrink"
        label={text}
      />
      {isLoading ? (
        <Spinner size={16} color={colors.iconSecondary} />
      ) : (
        <Icon name={isOpen ? 'IconFillArrowheadUp' : 'IconArrowDown'} size={16} color={colors.iconSecondary} />
      )}
    </Touchable>
  )
}

type ManyProps<Item> = Choices<Item> & Many<Item> & { visible: boolean; onClose: () => void }

/**
 * A sheet in which the user ticks several items. Only "Done" passes them to `setValue`. If the user closes the sheet without it,
 * the ticks are still there when it opens again, unless `value` has changed.
 */
function ManyChoices<Item>({ value, setValue, onClose, ...sheet }: ManyProps<Item>) {
  const [ticked, setTicked] = useState({ of: value, items: value })
  const isSame = ticked.of.length === value.length && ticked.of.every((item, index) => item === value[index])
  const items = isSame ? ticked.items : value
  const toggle = (item: Item) =>
    setTicked({ of: value, items: items.includes(item) ? items.filter((other) => other !== item) : [...items, item] })

  return (
    <DropDownModal
      {...sheet}
      onClose={onClose}
      isSelected={(item) => items.includes(item)}
      onPress={toggle}
      onDone={() => {
        setValue(items)
        onClose()
      }}
    />
  )
}
