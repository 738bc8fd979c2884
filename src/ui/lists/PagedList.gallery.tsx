import { useState } from 'react'
import { View } from 'react-native'
import { Provider } from 'react-redux'
import { familiesOf, get } from '@/store/family'
import { requestRunner } from '@/store/runner'
import { createAppStore } from '@/store/store'
import { useRequest } from '@/store/useRequest'
import { Button } from '@/ui/Button'
import { Text } from '@/ui/Text'
import { useSelector } from 'react-redux'
import { PagedList } from './PagedList'

type Row = { id: string; name: string }
type State = { rows: Row[]; asked: string[] }

const world = { answers: 'rows', first: 2 }
const getRows = familiesOf<State>()('GALLERY_GET_ROWS', {
  call: (_: void, { state, isRefresh }) => get<Row[]>('onchain/get_latest_signals', { from: isRefresh ? 0 : state.rows.length }),
})

/** A back end of 50 rows, 20 to a page. Whoever asks again finds a new one in front. */
async function answer({ fields }: { fields: object }) {
  const { from } = fields as { from: number }
  await new Promise((done) => setTimeout(done, 600))
  if (!from) world.first--
  const first = world.first + from
  const count = world.answers === 'rows' ? Math.min(20, 51 - first) : 0
  const data = Array.from({ length: count }, (_, place) => ({ id: String(first + place), name: `Row ${first + place}` }))
  return { status: world.answers === 'failure' ? 500 : 200, data: data as any }
}

function createGalleryStore() {
  const reducer = (state: State = { rows: [], asked: [] }, action: { type: string }): State => {
    if (getRows.start.match(action)) return { ...state, asked: [...state.asked, action.meta.isRefresh ? 'first' : 'next'] }
    if (!getRows.success.match(action)) return state
    const { payload, meta } = action
    return { ...state, rows: meta.isRefresh ? payload : [...state.rows, ...payload] }
  }
  return createAppStore(reducer, requestRunner([getRows], { send: answer, report: console.error }))
}

export function Samples() {
  const [run, setRun] = useState({ store: createGalleryStore(), count: 0 })
  const start = (answers: string) => {
    Object.assign(world, { answers, first: 2 })
    setRun(({ count }) => ({ store: createGalleryStore(), count: count + 1 }))
  }
  return (
    <>
      <View style={{ flexDirection: 'row', gap: 8 }}>
        {['rows', 'nothing', 'failure'].map((answers) => (
          <Button key={answers} size="small" tone="quiet" title={answers} onPress={() => start(answers)} />
        ))}
      </View>
      <Provider key={run.count} store={run.store}>
        <Rows />
      </Provider>
    </>
  )
}

function Rows() {
  const { rows, asked } = useSelector((state: State) => state)
  const request = useRequest(getRows)
  return (
    <>
      <Text>Asked: {asked.join(', ')}</Text>
      <View style={{ height: 500, marginHorizontal: -16 }}>
        <PagedList
          data={rows}
          request={request}
          keyOf={({ id }) => id}
          between="lines"
          empty="No rows"
          failed="Cannot load rows"
          renderItem={({ name }) => <Text style={{ padding: 16 }}>{name}</Text>}
        />
      </View>
    </>
  )
}
