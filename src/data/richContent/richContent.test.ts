import { runInNewContext } from 'node:vm'
import { expect, test } from 'vitest'
import { blocksOf, type Part, type Span } from './blocks'
import { readDocument } from './document'
import { embedOf } from './embeds'
import { TELL_HEIGHT, textPage, tweetPage } from './pages'
import { teaserOf } from './teaser'

const element = (type: string, ...children: object[]) => ({ type, children })
const paragraph = (...children: object[]) => element('paragraph', ...children)
const link = (url: string, text = 'link') => ({ type: 'link', url, children: [{ text }] })
const image = { type: 'image', url: 'a.png', children: [{ text: '' }] }
const read = (nodes: object[]) => readDocument(JSON.stringify(nodes))!

const wordsOf = (spans: Span[]) => spans.map(({ text, url }) => (url === undefined ? text : `[${text}]`)).join('')
const outline = (part: Part): unknown => {
  if (part.type === 'line') return wordsOf(part.spans)
  if (part.type === 'list') return { [part.isNumbered ? 'numbers' : 'bullets']: part.items.map((item) => item.map(outline)) }
  return part.type === 'quote' ? { quote: part.parts.map(outline) } : '(blank)'
}

test.each<{ rule: string; nodes: object[]; blocks: unknown[] }>([
  {
    rule: 'pictures split the text, with no empty text between two pictures',
    nodes: [paragraph({ text: 'a' }), paragraph({ text: 'b' }), image, image, paragraph({ text: 'c' })],
    blocks: [['a', 'b'], 'image', 'image', ['c']],
  },
  {
    rule: 'a link to a video becomes an embed only outside of paragraphs',
    nodes: [link('https://youtu.be/abc'), paragraph({ text: 'see' }, link('https://youtu.be/abc')), link('https://a.example')],
    blocks: ['youtube', ['see [link]', '[link]']],
  },
  {
    rule: 'lists and quotes contain lines, and other lists',
    nodes: [
      element(
        'bulleted-list',
        element('list-item', { text: 'a' }, element('numbered-list', element('list-item', { text: 'b' }))),
      ),
      element('block-quote', { text: 'c' }),
    ],
    blocks: [[{ bullets: [['a', { numbers: [['b']] }]] }, { quote: ['c'] }]],
  },
  {
    rule: 'an empty line keeps its height',
    nodes: [paragraph({ text: 'a' }), paragraph({ text: '' }), paragraph({ text: 'b' })],
    blocks: [['a', '(blank)', 'b']],
  },
  {
    rule: 'a link has spaces around it, and none before a full stop',
    nodes: [paragraph({ text: 'from' }, link('x', 'here'), { text: '. Then ' }, link('y', 'there'))],
    blocks: [['from [here]. Then [there]']],
  },
  {
    rule: 'unknown or malformed elements are shown as their text, if they have any',
    nodes: [element('video', { text: 'a' }), { type: 'paragraph' }, [] as object, { children: 'x', text: 3 }],
    blocks: [['a']],
  },
])('$rule', ({ nodes, blocks }) => {
  expect(blocksOf(read(nodes)).map((block) => (block.type === 'text' ? block.parts.map(outline) : block.type))).toEqual(blocks)
})

test('only one of several marks is shown, and a colour can neither hide the text nor add other styles', () => {
  const leaf = { text: 'a', italic: true, bold: true }
  const colours = ['#000000', '#ff0000', 'red; background: url(//spy.example)'].map((color) => ({ text: 'a', color }))
  const [block] = blocksOf(read([paragraph(leaf, ...colours)]))
  expect(block).toMatchObject({
    parts: [{ spans: [{ italic: true }, { color: undefined }, { color: '#ff0000' }, { color: undefined }] }],
  })
  expect(JSON.stringify(block)).not.toContain('bold')
})

test.each([undefined, '', 'plain words', '{"type":"paragraph"}'])('%j is not a document', (text) =>
  expect(readDocument(text)).toBeUndefined(),
)

test.each<{ rule: string; nodes: object[]; items: string[] }>([
  {
    rule: 'the text of links and of unknown elements',
    nodes: [paragraph({ text: '' }, link('x', 'Northgate'), { text: 'bought ' }, element('mark', { text: 'ETH' }))],
    items: ['[Northgate] bought ETH'],
  },
  {
    rule: 'only the list, if the document starts with one',
    nodes: [
      element('bulleted-list', element('list-item', { text: 'a' }), element('list-item', element('x', { text: 'b' }))),
      paragraph({ text: 'c' }),
    ],
    items: ['a', 'b'],
  },
  {
    rule: 'pictures between the lines, and no empty lines',
    nodes: [paragraph({ text: '' }), image, paragraph({ text: 'a' })],
    items: ['image', 'a'],
  },
])('a teaser has $rule', ({ nodes, items }) => {
  expect(teaserOf(read(nodes)).map((item) => (item.type === 'image' ? 'image' : wordsOf(item.spans)))).toEqual(items)
})

const short = { type: 'youtube', id: 'a_B-1', isShort: true }
test.each([
  ['https://www.youtube.com/watch?v=a_B-1&t=3', { ...short, isShort: false }],
  ['https://youtu.be/a_B-1', { ...short, isShort: false }],
  ['https://m.youtube.com/shorts/a_B-1', short],
  ['https://www.youtube-nocookie.com/embed/a_B-1', { ...short, isShort: false }],
  ['https://www.youtube.com/@vantorel', undefined],
  ['https://www.tiktok.com/@vantorel/video/73', { type: 'tiktok', id: '73' }],
  ['https://www.tiktok.com/@vantorel/video/', undefined],
  ['https://twitter.com/vantorel', { type: 'tweet', url: 'https://twitter.com/vantorel' }],
  ['https://TWITTER.com/vantorel', undefined],
  ['javascript:alert(1)//https://twitter.com/vantorel', undefined], // A tap on the embed would run the script.
])('%s is the embed %j', (url, embed) => expect(embedOf(url)).toEqual(embed))

test('text of a document cannot inject HTML into a page', () => {
  const evil = `"><img src=x onerror='alert(1)'>`
  const [text] = blocksOf(read([paragraph({ text: evil }, link(`javascript:${evil}`, evil))]))
  const look = { color: '#131416', linkColor: '#3D6DFC', textScale: 1 }
  const pages = [
    textPage(text!.type === 'text' ? text!.parts : [], look),
    tweetPage(`https://twitter.com/a?${evil}`, 'dark', 'https://a.example/tweet.js'),
  ]
  for (const page of pages) {
    expect(page).toContain('&#60;img src=x')
    expect(page).not.toContain('<img')
    expect(page).not.toContain('javascript:')
  }
})

test('a page can report its height on Android, where postMessage takes only one argument', () => {
  const heard: unknown[] = []
  const postMessage = (message: string, ...more: unknown[]) => {
    if (more.length) throw new TypeError('Error processing argument at index 1')
    heard.push(JSON.parse(message))
  }
  const page = { ReactNativeWebView: { postMessage }, document: { body: { offsetHeight: 7 } }, addEventListener: () => {} }
  const observers =
    'class ResizeObserver { constructor(look) { look() } observe() {} }; class MutationObserver extends ResizeObserver {}'
  runInNewContext(`${observers}; ${TELL_HEIGHT}`, { ...page, window: page })
  expect(heard[0]).toEqual({ type: 'height', value: 7 })
})
