import { useState } from 'react'
import { View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import type { FlowDot } from '@/data/graph/records'
import { strings } from '@/i18n/strings'
import { Icon } from '@/ui/icons/Icon'
import { Sheet } from '@/ui/sheets/Sheet'
import { Text, useIsTight } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useAppColor, useClasses } from '@/ui/theme/theme'
import { Touchable } from '@/ui/press/Touchable'
import { ChartSettings } from './ChartSettings'
import { DotList, DotTransfers } from './DotList'
import type { Flow } from './flow'
import { FlowChart } from './FlowChart'
import { TokenChoice } from './TokenChoice'
import { Totals } from './Totals'

type Props = {
  visible: boolean
  onClose: () => void
  onGone?: () => void
  title: string
  tokens: string[]
  token: string
  onSelect: (token: string) => void
  flow: Flow
  /** Adds the profit and loss, which is only known for the whole graph. */
  isPnl?: boolean
}

/** A full-screen chart of one token's transfers, with their totals and a list. */
export function DotsSheet({ visible, onClose, onGone, title, tokens, token, onSelect, flow, isPnl }: Props) {
  const tw = useClasses()
  const { iconPrimary } = useAppColor()
  const { bottom } = useSafeAreaInsets()
  const isTight = useIsTight() // With little space, the arrows are left out to make room for the titles.
  const [open, setOpen] = useState<'settings' | 'totals' | 'dots'>()
  const [dot, setDot] = useState<FlowDot>()
  const close = () => setOpen(undefined)
  const { info, settings, setSettings } = flow
  const dots = info?.transactions ?? []
  const wide = { flexGrow: 1, flexShrink: 1, paddingHorizontal: 8 } // The buttons fill the row. One with a longer title is wider.
  const button = tw('h-10 rounded-lg items-center justify-center flex-row gap-1 bg-quiet')

  return (
    <Sheet
      isWhole
      visible={visible}
      onClose={onClose}
      onGone={onGone}
      title={title}
      style={{ flex: 1, padding: 0, paddingBottom: 0 }}
    >
      <TokenChoice tokens={tokens} selected={token} onSelect={onSelect} />
      <FlowChart flow={flow} style={{ flex: 1, marginHorizontal: 16, marginBottom: 12 }} />
      <View style={[tw('px-4 pt-3 flex-row gap-3 border-t border-line'), { paddingBottom: 12 + bottom }]}>
        <Touchable
          aria-label={strings('visualizer.graph_settings')}
          onPress={() => setOpen('settings')}
          style={[button, { width: 40 }]}
        >
          <Icon name="IconFillFilter" size={20} color={iconPrimary} />
        </Touchable>
        <Touchable onPress={() => setOpen('totals')} style={[button, wide]}>
          <Text
            type={TextType.BodyMediumBold}
            label={strings(isPnl ? 'visualizer.pnl' : 'visualizer.inout_flow')}
            numberOfLines={1}
            adjustsFontSizeToFit
            twClassName="shrink"
          />
          {!isTight && <Icon name="IconArrowDown" size={16} color={iconPrimary} />}
        </Touchable>
        <Touchable onPress={() => setOpen('dots')} style={[button, wide]}>
          <Text
            type={TextType.BodyMediumBold}
            label={strings('visualizer.node_list')}
            numberOfLines={1}
            adjustsFontSizeToFit
            twClassName="shrink"
          />
          <View style={tw('h-5 px-1 items-center justify-center rounded-full bg-inverse')}>
            <Text type={TextType.BodySmallBold} label={String(dots.length)} twClassName="text-inverse" />
          </View>
          {!isTight && <Icon name="IconArrowDown" size={16} color={iconPrimary} />}
        </Touchable>
      </View>

      <ChartSettings visible={open === 'settings'} onClose={close} settings={settings} onChange={setSettings} />
      <Totals visible={open === 'totals'} onClose={close} token={token} info={info} isPnl={isPnl} />
      <DotList
        visible={open === 'dots'}
        onClose={close}
        token={token}
        dots={dots}
        settings={settings}
        onChange={setSettings}
        onOpen={(pressed) => {
          close()
          setDot(pressed)
        }}
      />
      <DotTransfers dot={dot} onClose={() => setDot(undefined)} token={token} settings={settings} onChange={setSettings} />
    </Sheet>
  )
}
