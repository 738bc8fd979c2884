import { expect, test, vi } from 'vitest'
import { GraphTalk } from './GraphTalk'

function startTalk() {
  const sent: { type: string; value: unknown }[] = []
  const talk = new GraphTalk()
  const load = () => {
    talk.attach({ tell: (message) => sent.push(message as (typeof sent)[number]) })
    talk.load()
  }
  return { talk, load, sent: () => sent.splice(0) }
}
const about = { token: 'ETH', groupBy: 'ONE_HOUR' as const, stats: [] }
const filter = { thresholdOption: 1 } as never
const graph = { graph_id: 42, edge_list: [] } as never

test('a page that has loaded gets the whole state in order, and later only changes', () => {
  const { talk, load, sent } = startTalk()
  talk.say('SET_FILTER', filter)
  talk.say('SET_THEME', 'dark')
  talk.say('SET_GRAPH_DETAIL', graph)
  expect(sent()).toEqual([])
  for (let times = 0; times < 2; times++) {
    load()
    expect(sent().map(({ type }) => type)).toEqual(['SET_GRAPH_DETAIL', 'SET_THEME', 'SET_FILTER'])
  }
  talk.say('SET_GRAPH_DETAIL', { graph_id: 42, edge_list: [] } as never) // An unchanged graph, as polling often brings it.
  expect(sent()).toEqual([])
  talk.say('SET_HIDDEN_NODES', { a: true })
  expect(sent()).toEqual([{ type: 'SET_HIDDEN_NODES', value: { a: true } }])
})

test('each answer reaches its own question, even if the first question was cancelled', () => {
  const { talk, load, sent } = startTalk()
  load()
  const answers: unknown[] = []
  const cancel = talk.ask('ACCOUNT_INFO', { ...about, address: 'a' }, (answer) => answers.push(['a', answer]))
  talk.ask('ACCOUNT_INFO', { ...about, address: 'b' }, (answer) => answers.push(['b', answer]))
  cancel()
  talk.hear({ type: 'ACCOUNT_INFO', value: 1 })
  talk.hear({ type: 'EDGE_INFO', value: 2 })
  talk.hear({ type: 'ACCOUNT_INFO', value: 3 })
  expect(answers).toEqual([['b', 3]])

  // A web page that reloads has forgotten the app's questions, so the app sends them again.
  talk.ask('CUSTOM_LINKS', '', (answer) => answers.push(answer))
  sent()
  load()
  expect(sent()).toEqual([{ type: 'GET_CUSTOM_LINKS', value: '' }])
  talk.hear({ type: 'CUSTOM_LINKS', value: [] })
  expect(answers).toHaveLength(2)
})

test('a lost answer ends only its own question', () => {
  vi.useFakeTimers()
  const { talk, load } = startTalk()
  load()
  const answers: unknown[] = []
  for (const address of ['a', 'b']) talk.ask('ACCOUNT_INFO', { ...about, address }, (answer) => answers.push([address, answer]))
  vi.advanceTimersByTime(6000)
  talk.hear({ type: 'ACCOUNT_INFO', value: 1 })
  expect(answers).toEqual([['b', 1]])
  vi.useRealTimers()
})
