import { type Span, spaced } from './blocks'
import { type Alignment, ENodeType, isLeaf, isList, type Node } from './document'

export type TeaserItem = { type: 'line'; align?: Alignment; spans: Span[] } | { type: 'image'; url: string }

/** The text of a document line by line, without styles for headings and bullets. If it starts with a list, only that list. */
export function teaserOf(nodes: Node[]): TeaserItem[] {
  const [first] = nodes.flatMap((node) => (itemsOf(node).length ? [node] : []))
  return (first && isList(first) ? first.children : nodes).flatMap(itemsOf)
}

function itemsOf(node: Node): TeaserItem[] {
  if (!isLeaf(node) && node.type === ENodeType.IMAGE) return node.url ? [{ type: 'image', url: node.url }] : []
  const spans = spaced(spansOf(node))
  return spans.length ? [{ type: 'line', align: isLeaf(node) ? undefined : node.align, spans }] : []
}

/** All text in a node, at any depth. */
function spansOf(node: Node, url?: string): Span[] {
  if (isLeaf(node)) return node.text ? [{ ...node, code: false, url }] : []
  return node.children.flatMap((child) => spansOf(child, node.type === ENodeType.LINK ? node.url : url))
}
