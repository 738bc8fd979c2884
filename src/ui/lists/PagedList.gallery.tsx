import { combineReducers, type UnknownAction } from '@reduxjs/toolkit'
import { useState } from 'react'
import { View } from 'react-native'
import { Provider } from 'react-redux'
import { type Answers, answersReducer } from '@/store/answers'
import { requestsOf, get } from '@/store/request'
import { requestRunner } from '@/store/runner'
import { createAppStore } from '@/store/store'
import { useAnswer } from '@/store/useRequest'
import { Button } from '@/ui/press/Button'
import { Text } from '@/ui/text/Text'
import { useSelector } from 'react-redux'
import { PagedList } from './PagedList'

type Row = { id: string; name: string }
type State = { answers: Answers; asked: string[] }

const world = { answers: 'rows', first: 2 }
const getRows = requestsOf<State>()('GALLERY_GET_ROWS', {
  call: (_: void, _now, rows: Row[] = []) => get<Row[]>('onchain/get_latest_signals', { from: rows.length }),
  isKept: true,
  join: (rows, page) => [...rows, ...page],
})

/** A back end with 50 rows, 20 to a page. Each refresh returns a new first row. */
async function answer({ fields }: { fields: object }) {
  const { from } = fields as { from: number }
  await new Promise((done) => setTimeout(done, 600))
  if (!from) world.first--
  const first = world.first + from
  const count = world.answers === 'rows' ? Math.min(20, 51 - first) : 0
  const data = Array.from({ length: count }, (_, index) => ({ id: String(first + index), name: `Row ${first + index}` }))
  return { status: world.answers === 'failure' ? 500 : 200, data: data as any }
}

function createGalleryStore() {
  const asked = (pages: string[] = [], action: UnknownAction) =>
    getRows.start.match(action) ? [...pages, action.meta.isRefresh ? 'first' : 'next'] : pages
  return createAppStore(
    combineReducers({ answers: answersReducer, asked }),
    requestRunner([getRows], { send: answer, report: console.error }),
  )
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
  const asked = useSelector((state: State) => state.asked)
  const request = useAnswer(getRows)
  return (
    <>
      <Text>Asked: {asked.join(', ')}</Text>
      <View style={{ height: 500, marginHorizontal: -16 }}>
        <PagedList
          data={request.record ?? []}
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
