import { View } from 'react-native'
import { strings } from '@/i18n/strings'
import { Divider } from '@/ui/cards/Divider'
import { Sheet } from '@/ui/sheets/Sheet'
import { useClasses } from '@/ui/theme/theme'
import { useGraphPage, useGraphStore } from '@/screens/visualizer/graphPage'
import { AddressBox } from './AddressBox'
import { transfersOfLink } from './flow'
import { FlowTabs } from './FlowTabs'
import { useLast } from './useLast'

/** What two addresses have sent each other. */
export function EdgeSheet() {
  const tw = useClasses()
  const page = useGraphStore()
  const chosen = useGraphPage((state) => (state.chosen?.kind === 'edge' ? state.chosen.id : undefined))
  const id = useLast(chosen)
  const link = useGraphPage(({ links }) => links.find((some) => some.id === id))
  return (
    <Sheet
      visible={chosen !== undefined}
      onClose={() => page.update({ chosen: undefined })}
      title={strings('visualizer.flow_group_details')}
      style={{ padding: 0, paddingBottom: 0 }}
    >
      <View style={tw('m-4 mb-2 flex-row items-center rounded-lg bg-quiet')}>
        <AddressBox title={strings('visualizer.from')} address={link?.from_address ?? ''} />
        <Divider type="VERTICAL" height={32} />
        <AddressBox title={strings('visualizer.to')} address={link?.to_address ?? ''} />
      </View>
      <FlowTabs
        key={id}
        subject={{ kind: 'edge', id: id ?? '' }}
        tokens={Object.keys(link?.tokens ?? {})}
        transfersOf={(token) => (link ? transfersOfLink(link, token) : [])}
      />
    </Sheet>
  )
}
