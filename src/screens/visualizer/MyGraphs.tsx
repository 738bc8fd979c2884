import { useState } from 'react'
import { View } from 'react-native'
import { SafeAreaView } from 'react-native-safe-area-context'
import { getMyGraphList } from '@/data/graph/requests'
import { strings } from '@/i18n/strings'
import { GraphList } from '@/screens/graphs/GraphList'
import { useAnswer } from '@/store/useRequest'
import { Button } from '@/ui/press/Button'
import { HeaderView } from '@/ui/pages/HeaderView'
import { useClasses } from '@/ui/theme/theme'
import { BuildNowSheet } from './BuildNowSheet'

/** The graphs that the user has built. */
export function MyGraphs() {
  const tw = useClasses()
  const answer = useAnswer(getMyGraphList)
  const [isOpen, setOpen] = useState(false)
  return (
    <SafeAreaView style={tw('flex-1 bg-card')}>
      <HeaderView title={strings('account.visualizer')} />
      <View style={tw('flex-1 bg-page')}>
        <GraphList hasTokens answer={answer} />
      </View>
      <View style={tw('px-4 py-3 border-t border-line')}>
        <Button title={strings('home.visualizer.build_now')} onPress={() => setOpen(true)} />
      </View>
      <BuildNowSheet visible={isOpen} onClose={() => setOpen(false)} />
    </SafeAreaView>
  )
}
