import { type ReactNode, useState } from 'react'
import { View } from 'react-native'
import { BadgeNumber } from './BadgeNumber'
import { Chip } from './Chip'
import { Icon } from '@/ui/icons/Icon'
import { OptionItem } from '@/ui/forms/OptionItem'
import { AppColors } from '@/ui/theme/palette'

export function Samples() {
  const [chosen, setChosen] = useState('Automatic')
  return (
    <>
      <Row>
        <Chip label="+2.48%" shape="change" tone="positive" />
        <Chip label="-1.16%" shape="change" tone="negative" />
        <Chip label="INFLOW" shape="kind" tone="positive" />
        <Chip label="SMART TRADER" shape="kind" tone="pink" />
      </Row>
      <Row>
        <Chip label="4,200" />
        <Chip label="0x7ce...41be" before={<Icon name="IconFillFolder" size={16} />}>
          <Icon name="IconCopy" size={12} color={AppColors.accentPrimary} />
        </Chip>
        <Chip label="Premium" tone="accent" />
        <BadgeNumber number={120} most={99} size="small" />
        <BadgeNumber number={3} />
      </Row>
      <View role="radiogroup" aria-label="Theme" style={{ flexDirection: 'row', gap: 12 }}>
        {['Automatic', 'Light'].map((title) => (
          <OptionItem
            key={title}
            title={title}
            isSelected={title === chosen}
            onPress={() => setChosen(title)}
            style={{ flex: 1 }}
          />
        ))}
      </View>
    </>
  )
}

const Row = ({ children }: { children: ReactNode }) => (
  <View style={{ flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 }}>{children}</View>
)
