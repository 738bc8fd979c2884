import { View } from 'react-native'
import { strings } from '@/i18n/strings'
import { Button } from '@/ui/press/Button'

/** Stands below what goes on out of sight, and has to be read (`useReading`). */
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
