import { PointButton } from './PointButton'
import { TextType } from '@/ui/text/TextType'
import { VtrPoint } from '@/ui/cards/VtrPoint'

const nothing = () => {}

export function Samples() {
  return (
    <>
      <PointButton title="Build" icon="IconVisualizer" point={300} onPress={nothing} />
      <PointButton title="Create alert" point={1200} isLoading />
      <PointButton title="Create alert" point={1200} disabled />
      <VtrPoint numberOfPoint={1234567} pointTextStyle={TextType.DisplayMedium} iconSize={28} />
      <VtrPoint numberOfPoint="50" prefix="+" />
      <VtrPoint />
    </>
  )
}
