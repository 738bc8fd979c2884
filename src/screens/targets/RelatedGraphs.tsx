import { getGraphList } from '@/data/graph/requests'
import { GraphList } from '@/screens/graphs/GraphList'
import { useAnswer } from '@/store/useRequest'
import { TabList } from './page/TabList'

type Props = { about: Parameters<typeof getGraphList>[0] }

/** The graphs that contain the page's token, address or entity. */
export function RelatedGraphs({ about }: Props) {
  const answer = useAnswer(getGraphList, about)
  return <GraphList as={TabList} answer={answer} hasTokens={!('token' in about)} />
}
