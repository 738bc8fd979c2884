import { useState } from 'react'
import { strings } from '@/i18n/strings'
import { useGraphPage } from '@/screens/visualizer/graphPage'
import { DotsSheet } from './DotsSheet'
import { useFlow } from './flow'
import { OverlayButton } from './OverlayButton'

const none: string[] = []
const wholeGraph = { kind: 'graph', id: '' } as const

/** Opens what the addresses of the graph have bought, sold and earned. */
export function PnlOverview() {
  // A closed sheet asks nothing of the page.
  const [state, setState] = useState<'open' | 'leaving' | 'gone'>('gone')
  return (
    <>
      <OverlayButton title={strings('visualizer.exchange_overview')} onPress={() => setState('open')} />
      {state !== 'gone' && (
        <Overview visible={state === 'open'} onClose={() => setState('leaving')} onGone={() => setState('gone')} />
      )}
    </>
  )
}

function Overview(control: { visible: boolean; onClose: () => void; onGone: () => void }) {
  const tokens = useGraphPage((state) => state.graph?.token_list) ?? none
  const [chosen, setToken] = useState('')
  const token = chosen || (tokens[0] ?? '')
  const flow = useFlow(wholeGraph, token)
  const title = strings('visualizer.exchange_overview')
  return <DotsSheet isPnl {...control} title={title} tokens={tokens} token={token} onSelect={setToken} flow={flow} />
}
