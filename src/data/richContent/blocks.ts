import { type Alignment, type Element, ENodeType, isLeaf, isList, type Leaf, type Node } from './document'
import { type Embed, embedOf } from './embeds'

/** Text in one style. With a `url` it is a link. */
export type Span = Leaf & { url?: string }
export type Line = { type: 'line'; style: 'paragraph' | 'heading-one' | 'heading-two'; align?: Alignment; spans: Span[] }
/** The lines, lists and quotes of a text, in their order. */
export type Part =
  | Line
  | { type: 'blank' }
  | { type: 'quote'; parts: Part[] }
  | { type: 'list'; isNumbered: boolean; items: Part[][] }
export type Block = { type: 'text'; parts: Part[] } | { type: 'image'; url: string } | Embed

/** Splits a document into texts, and the pictures, posts and videos between them. */
export function blocksOf(nodes: Node[]): Block[] {
  const blocks: Block[] = []
  let text: Node[] = []
  const endText = () => {
    const parts = partsOf(text)
    if (parts.length) blocks.push({ type: 'text', parts })
    text = []
  }
  for (const node of nodes) {
    const block = blockFor(node)
    if (!block) text.push(node)
    else {
      endText()
      blocks.push(block)
    }
  }
  endText()
  return blocks
}

/** The block for a picture or an embed. Only top-level elements become blocks of their own. */
function blockFor(node: Node): Block | undefined {
  if (isLeaf(node)) return undefined
  if (node.type === ENodeType.IMAGE) return { type: 'image', url: node.url }
  return node.type === ENodeType.LINK ? embedOf(node.url) : undefined
}

const lines = [ENodeType.PARAGRAPH, ENodeType.HEADING_ONE, ENodeType.HEADING_TWO] as const
/** Elements that start a new line. All others are inline. */
const opensLine = new Set<string>([
  ...lines,
  ENodeType.QUOTE,
  ENodeType.BLOCK_QUOTE,
  ENodeType.BULLETED_LIST,
  ENodeType.NUMBER_LIST,
  ENodeType.LIST_ITEM,
])

function partsOf(nodes: Node[], style: Line['style'] = 'paragraph', align?: Alignment): Part[] {
  const parts: Part[] = []
  let spans: Span[] = []
  const endLine = () => {
    if (spans.length) parts.push({ type: 'line', style, align, spans: spaced(spans) })
    spans = []
  }
  const add = (node: Node, url?: string) => {
    if (isLeaf(node)) {
      if (node.text) spans.push({ ...oneMark(node), url })
    } else if (opensLine.has(node.type)) {
      endLine()
      parts.push(...partsOfElement(node))
    } else for (const child of node.children) add(child, node.type === ENodeType.LINK ? node.url : url)
  }
  for (const node of nodes) add(node)
  endLine()
  return parts
}

function partsOfElement(node: Element): Part[] {
  const { type, children, align } = node
  if (isList(node)) {
    const items = children.map((child) => partsOf(isLeaf(child) ? [child] : child.children)).filter(({ length }) => length)
    return items.length ? [{ type: 'list', isNumbered: type === ENodeType.NUMBER_LIST, items }] : []
  }
  const [first] = children
  if (children.length === 1 && isLeaf(first!) && !first.text) return [{ type: 'blank' }]
  const parts = partsOf(
    children,
    lines.find((line) => line === type),
    align,
  )
  const isQuote = type === ENodeType.QUOTE || type === ENodeType.BLOCK_QUOTE
  return isQuote && parts.length ? [{ type: 'quote', parts }] : parts
}

const marks = ['code', 'underline', 'italic', 'bold'] as const
/** Keeps only one style of a text: the first of `marks` that is set. */
function oneMark({ text, color, ...leaf }: Leaf): Leaf {
  const mark = marks.find((name) => leaf[name])
  return { text, color, ...(mark && { [mark]: true }) }
}

/** Adds the spaces around links, which authors often leave out. */
export function spaced(spans: Span[]): Span[] {
  const touches = (left: Span | undefined, right: Span) =>
    left && left.url !== right.url && /[\p{L}\p{N}.,:;!?)]$/u.test(left.text) && /^[\p{L}\p{N}($]/u.test(right.text)
  return spans.flatMap((span, i) => (touches(spans[i - 1], span) ? [{ text: ' ' }, span] : [span]))
}
