import { type RouteProp, useRoute } from '@react-navigation/native'
import { useEffect, useEffectEvent, useState } from 'react'
import { KeyboardAvoidingView, View } from 'react-native'
import { SafeAreaView } from 'react-native-safe-area-context'
import type { RouteParams } from '@/config/routes'
import type { OnchainLabel } from '@/data/label/records'
import { getEntityBasicInfo } from '@/data/targets/requests'
import { strings } from '@/i18n/strings'
import { useAnswer } from '@/store/useRequest'
import { HeaderView } from '@/ui/pages/HeaderView'
import { KeptPage } from '@/ui/pages/KeptPage'
import { useGoBack } from '@/ui/ownPage'
import { useClasses } from '@/ui/theme/theme'
import { AddressStep } from './AddressStep'
import { FinishStep } from './FinishStep'
import { byAddress, type StartValues, type Plan, planFrom, type Step, steps } from './plan'
import { StepBar } from './StepBar'
import { TokenStep } from './TokenStep'
import { useBuilding } from './useBuilding'

/** Asks for the addresses, tokens and dates of a new graph, and builds it. Opening the page again starts over. */
export function BuildVisualizer() {
  const { params } = useRoute<RouteProp<RouteParams, 'BUILD_VISUALIZER'>>()
  const [opened, setOpened] = useState({ params, times: 1 })
  if (opened.params !== params) setOpened({ params, times: opened.times + 1 })
  return <Wizard key={opened.times} start={params ?? {}} />
}

export type StepProps = { plan: Plan; change: (next: (plan: Plan) => Plan) => void; goTo: (step: Step) => void }

function Wizard({ start }: { start: StartValues }) {
  const tw = useClasses()
  const leave = useGoBack()
  const [plan, change] = useState(() => planFrom(start))
  const goTo = (step: Step) => change((now) => ({ ...now, step, topTokens: now.tokens }))
  const previous = steps[steps.indexOf(plan.step) - 1]
  const [hasNoWallets, setNoWallets] = useState(false)
  const takeWallets = (wallets?: OnchainLabel[]) => {
    if (!wallets) {
      setNoWallets(true)
      return goTo('token')
    }
    change((now) => ({
      ...now,
      addresses: [...new Set([...now.addresses, ...wallets.map(({ address }) => address)])],
      labels: { ...byAddress(wallets), ...now.labels },
      entity: undefined,
    }))
  }
  const isLoading = plan.entity !== undefined && !hasNoWallets
  const building = useBuilding(plan, start.isRebuild ? start.graphId : undefined)
  const step = { plan, change, goTo }

  return (
    <SafeAreaView edges={['top']} style={tw('flex-1 bg-card')}>
      <HeaderView
        title={strings(start.isRebuild ? 'build_visualizer.rebuild_visualizer' : 'build_visualizer.title')}
        onBack={previous ? () => goTo(previous) : leave}
      />
      <StepBar plan={plan} />
      {plan.entity !== undefined && <Wallets entity={plan.entity} onEnd={takeWallets} />}
      <KeyboardAvoidingView behavior="padding" style={tw('flex-1')}>
        <View style={tw('flex-1')}>
          <KeptPage isInFront={plan.step === 'address'}>
            <AddressStep {...step} />
          </KeptPage>
          <KeptPage isInFront={plan.step === 'token'}>
            <TokenStep {...step} isLoading={isLoading} />
          </KeptPage>
          {plan.step === 'finish' && <FinishStep {...step} {...building} isLoading={isLoading} isRebuild={start.isRebuild} />}
        </View>
      </KeyboardAvoidingView>
    </SafeAreaView>
  )
}

/** Loads the wallets of an entity. Calls `onEnd` without wallets if that fails. */
function Wallets({ entity, onEnd }: { entity: string; onEnd: (wallets?: OnchainLabel[]) => void }) {
  const { record, failed } = useAnswer(getEntityBasicInfo, { target: entity })
  const end = useEffectEvent(onEnd)
  useEffect(() => {
    if (record !== undefined || failed) end(record?.label_wallets)
  }, [record, failed])
  return null
}
