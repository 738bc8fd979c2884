/** The element types of rich content. */
export const ENodeType = {
  QUOTE: 'quote',
  PARAGRAPH: 'paragraph',
  LINK: 'link',
  BLOCK_QUOTE: 'block-quote',
  BULLETED_LIST: 'bulleted-list',
  HEADING_ONE: 'heading-one',
  HEADING_TWO: 'heading-two',
  LIST_ITEM: 'list-item',
  NUMBER_LIST: 'numbered-list',
  IMAGE: 'image',
  HTML: 'html',
} as const

export type Alignment = 'left' | 'center' | 'right' | 'justify'
/** Text in one style. */
export type Leaf = { text: string; bold?: boolean; italic?: boolean; underline?: boolean; code?: boolean; color?: string }
export type Element = { type: string; children: Node[]; align?: Alignment; url: string }
export type Node = Leaf | Element

const alignments: unknown[] = ['left', 'center', 'right', 'justify'] satisfies Alignment[]
/** Accepts only colours, since the value is written into a style attribute. */
const COLOUR = /^(#[\da-f]{3,8}|[a-z]+|(rgb|hsl)a?\([\d.,%\s/]+\))$/i

/** The nodes of a document as the back end sends it. Undefined when the text is no document. */
export function readDocument(json: string | undefined): Node[] | undefined {
  try {
    const nodes: unknown = JSON.parse(json ?? '')
    return Array.isArray(nodes) ? readNodes(nodes) : undefined
  } catch {
    return undefined
  }
}

function readNodes(nodes: unknown): Node[] {
  if (!Array.isArray(nodes)) return []
  return nodes.filter((node) => node && typeof node === 'object').map(readNode)
}

function readNode(node: Record<string, unknown>): Node {
  const { type, text, children, align, url, color } = node
  if (typeof text === 'string' && (text || !children)) {
    const [bold, italic, underline, code] = [node.bold, node.italic, node.underline, node.code].map((mark) => mark === true)
    // Editors write black for "no colour", which would be unreadable in the dark theme.
    const isColour = typeof color === 'string' && color !== '#000000' && COLOUR.test(color)
    return { text, bold, italic, underline, code, color: isColour ? color : undefined }
  }
  return {
    type: typeof type === 'string' ? type : '',
    children: readNodes(children),
    align: alignments.includes(align) ? (align as Alignment) : undefined,
    url: typeof url === 'string' ? url : '',
  }
}

export const isLeaf = (node: Node): node is Leaf => 'text' in node
export const isList = (node: Node): node is Element =>
  !isLeaf(node) && (node.type === ENodeType.BULLETED_LIST || node.type === ENodeType.NUMBER_LIST)
