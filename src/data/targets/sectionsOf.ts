import { groupBy, sortBy } from 'es-toolkit'
import { SEARCH_TARGET_CATEGORY } from '@/config/domain'
import { readerOf, type Sent } from '@/data/readerOf'
import type { MatchedTargetSection, SuggestedTarget } from './records'

const readTarget = readerOf<Omit<SuggestedTarget, 'id'>>()({ category: '', name: '', logo_url: '' })
const titleKeys: Record<string, string> = {
  [SEARCH_TARGET_CATEGORY.ENTITY]: 'entities.title',
  [SEARCH_TARGET_CATEGORY.TOKEN]: 'token_page.token',
}
const joined = (words: string) => words.replaceAll(' ', '_')
const keyOf = ({ category }: Pick<SuggestedTarget, 'category'>) => joined(category).toUpperCase()

/** Groups what a search has found by its kind: the smallest group first, and in each the names in order, capitals first. */
export function sectionsOf(found: Sent<SuggestedTarget>[] = []): MatchedTargetSection[] {
  const targets = found.map((sent, index): SuggestedTarget => {
    const target = readTarget(sent)
    return { ...target, id: sent.id ?? `${keyOf(target)}_${joined(target.name)}_${index}` }
  })
  const sections = Object.values(groupBy(targets, keyOf)).map((data) => {
    const title = data[0]!.category
    return { title, titleKey: titleKeys[title] ?? 'general.labelled_address', data: sortBy(data, ['name']) }
  })
  return sortBy(sections, [({ data }) => data.length])
}
