import { useState } from 'react'
import { strings } from '@/i18n/strings'
import { Text } from '@/ui/Text'
import { TextType } from '@/ui/TextType'
import { useClasses } from '@/ui/theme/theme'
import { Touchable } from '@/ui/Touchable'
import { useGraphPage } from '@/screens/visualizer/graphPage'
import { DotsSheet } from './DotsSheet'
import { useFlow } from './flow'

const none: string[] = []
const wholeGraph = { kind: 'graph', id: '' } as const

/** Opens what the addresses of the graph have bought, sold and earned. */
export function PnlOverview() {
  const tw = useClasses()
  // A closed sheet asks nothing of the page.
  const [state, setState] = useState<'open' | 'leaving' | 'gone'>('gone')
  return (
    <>
      <Touchable
        onPress={() => setState('open')}
        style={[
          tw('absolute h-8 px-3 items-center justify-center rounded-lg border bg-bgPrimary dark:bg-bgDarkPrimary'),
          tw('border-linePrimary dark:border-lineDarkPrimary'),
          { left: 16, top: 12 },
        ]}
      >
        <Text type={TextType.BodyMediumBold} label={strings('visualizer.exchange_overview')} />
      </Touchable>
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
