import { CloseHeaderView } from './CloseHeaderView'
import { Divider } from '@/ui/cards/Divider'
import { HeaderView } from './HeaderView'
import { IconButton } from '@/ui/press/IconButton'

const nothing = () => {}

export function Samples() {
  return (
    <>
      <HeaderView title="Settings" onBack={nothing} />
      <HeaderView title="A title that is far too long for one line" onBack={nothing}>
        <IconButton icon="IconBellPlusMarkOutlined" label="Set alert" onPress={nothing} />
        <IconButton icon="IconLineShare" label="Share" onPress={nothing} />
      </HeaderView>
      <HeaderView title="No way back" disableBack />
      <Divider />
      <CloseHeaderView title="Choose network" onClose={nothing} />
      <CloseHeaderView title="Choose labels" buttonTitle="Done" onClose={nothing} />
    </>
  )
}
