import { useState } from 'react'
import { View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { strings } from '@/i18n/strings'
import { KeptPage } from '@/ui/pages/KeptPage'
import { RenderWhenIdle, RenderAfterHeader } from '@/ui/pages/RenderWhenIdle'
import { Tabs } from '@/ui/pages/Tabs'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useClasses } from '@/ui/theme/theme'
import { FollowingSignals } from './FollowingSignals'
import { LatestSignals } from './LatestSignals'
import { LoadingSignals } from './LoadingSignals'

const feeds = { latest: LatestSignals, following: FollowingSignals }
type Feed = keyof typeof feeds

/** All signals, and those that match the user's alerts. Each feed keeps its scroll position while the other one is open. */
export function SignalsScreen() {
  const tw = useClasses()
  const { top } = useSafeAreaInsets()
  const [selected, setSelected] = useState<Feed>('latest')

  return (
    <View style={tw('flex-1')}>
      <View style={[tw('bg-card'), { paddingTop: top }]}>
        <View style={tw('h-11 items-center justify-center')}>
          <Text role="heading" type={TextType.HeadingLarge} label={strings('home.signals.title')} />
        </View>
        <Tabs
          tabs={{ latest: strings('home.signals.latest'), following: strings('home.signals.following') }}
          selected={selected}
          onSelect={setSelected}
        />
      </View>
      <View style={tw('flex-1')}>
        {Object.entries(feeds).map(([name, Feed]) => {
          const When = name === 'latest' ? RenderAfterHeader : RenderWhenIdle
          return (
            <KeptPage key={name} isInFront={name === selected}>
              <When placeholder={<LoadingSignals style={tw('pt-3')} />}>
                <Feed />
              </When>
            </KeptPage>
          )
        })}
      </View>
    </View>
  )
}
