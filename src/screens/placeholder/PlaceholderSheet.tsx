import { Sheet } from '@/ui/sheets/Sheet'
import { Text } from '@/ui/Text'

/** Stands in every sheet that is still to be built, and says what it was given. */
export const PlaceholderSheet = ({ title, given }: { title: string; given?: object }) => (
  <Sheet title={title}>
    <Text>{JSON.stringify(given ?? {}, null, 2)}</Text>
  </Sheet>
)
