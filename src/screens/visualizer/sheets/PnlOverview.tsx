import { useState } from 'react'
import { strings } from '@/i18n/strings'
import { useGraphPage } from '@/screens/visualizer/graphPage'
import { DotsSheet } from './DotsSheet'
import { useFlow } from './flow'
import { OverlayButton } from './OverlayButton'

const none: string[] = []
const wholeGraph = { kind: 'graph', id: '' } as const

/** Opens the purchases, sales and profits of the graph's addresses. */
export function PnlOverview() {
  // The sheet unmounts after closing, so that it stops asking the web page for data.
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
