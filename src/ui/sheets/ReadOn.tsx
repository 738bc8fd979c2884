import { View } from 'react-native'
import { strings } from '@/i18n/strings'
import { Button } from '@/ui/press/Button'

/** Scrolls on through content that the user must read to its end (`useReading`). Place it below that content. */
export const ReadOn = ({ onPress }: { onPress: () => void }) => (
  <View style={{ alignItems: 'center' }}>
    <Button
      tone="soft"
      size="small"
      icon="IconArrowDown"
      title={strings('dapp.read_on')}
      onPress={onPress}
      style={{ maxWidth: '100%' }}
    />
  </View>
)
