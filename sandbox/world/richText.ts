import { ENodeType } from '@/data/richContent/document'

/** Rich content is a list of these nodes as JSON. A node has either a text or child nodes. */
export type RichNode =
  | { text: string; bold?: boolean; italic?: boolean; color?: string }
  | { type: string; children: RichNode[]; url?: string }

const leaf = (part: RichNode | string): RichNode => (typeof part === 'string' ? { text: part } : part)
const element =
  (type: string) =>
  (...parts: (RichNode | string)[]): RichNode => ({ type, children: parts.map(leaf) })

export const paragraph = element(ENodeType.PARAGRAPH)
export const heading = element(ENodeType.HEADING_ONE)
export const subheading = element(ENodeType.HEADING_TWO)
export const quote = element(ENodeType.BLOCK_QUOTE)
export const item = element(ENodeType.LIST_ITEM)
export const bullets = element(ENodeType.BULLETED_LIST)
export const numbered = element(ENodeType.NUMBER_LIST)
export const bold = (text: string): RichNode => ({ text, bold: true })
export const italic = (text: string): RichNode => ({ text, italic: true })
export const link = (text: string, url: string): RichNode => ({ type: ENodeType.LINK, url, children: [{ text }] })
export const image = (url: string): RichNode => ({ type: ENodeType.IMAGE, url, children: [{ text: '' }] })
