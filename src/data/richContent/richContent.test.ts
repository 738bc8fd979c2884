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
    rule: 'pictures part the text, and two in a row have nothing between them',
    nodes: [paragraph({ text: 'a' }), paragraph({ text: 'b' }), image, image, paragraph({ text: 'c' })],
    blocks: [['a', 'b'], 'image', 'image', ['c']],
  },
  {
    rule: 'a link to a video stands alone only where no paragraph holds it',
    nodes: [link('https://youtu.be/abc'), paragraph({ text: 'see' }, link('https://youtu.be/abc')), link('https://a.example')],
    blocks: ['youtube', ['see [link]', '[link]']],
  },
  {
    rule: 'lists and quotes hold lines, and lists',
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
    rule: 'what is unknown or malformed gives its words, if it has any',
    nodes: [element('video', { text: 'a' }), { type: 'paragraph' }, [] as object, { children: 'x', text: 3 }],
    blocks: [['a']],
  },
])('$rule', ({ nodes, blocks }) => {
  expect(blocksOf(read(nodes)).map((block) => (block.type === 'text' ? block.parts.map(outline) : block.type))).toEqual(blocks)
})

test('of several marks one counts, and no colour hides a text or writes more style than itself', () => {
  const leaf = { text: 'a', italic: true, bold: true }
  const colours = ['#000000', '#ff0000', 'red; background: url(//spy.example)'].map((color) => ({ text: 'a', color }))
  const [block] = blocksOf(read([paragraph(leaf, ...colours)]))
  expect(block).toMatchObject({
    parts: [{ spans: [{ italic: true }, { color: undefined }, { color: '#ff0000' }, { color: undefined }] }],
  })
  expect(JSON.stringify(block)).not.toContain('bold')
})

test.each([undefined, '', 'plain words', '{"type":"paragraph"}'])('%j is no document', (text) =>
  expect(readDocument(text)).toBeUndefined(),
)

test.each<{ rule: string; nodes: object[]; items: string[] }>([
  {
    rule: 'the words of links and of what they hold',
    nodes: [paragraph({ text: '' }, link('x', 'Northgate'), { text: 'bought ' }, element('mark', { text: 'ETH' }))],
    items: ['[Northgate] bought ETH'],
  },
  {
    rule: 'the lines of a list that comes first, and nothing after it',
    nodes: [
      element('bulleted-list', element('list-item', { text: 'a' }), element('list-item', element('x', { text: 'b' }))),
      paragraph({ text: 'c' }),
    ],
    items: ['a', 'b'],
  },
  {
    rule: 'pictures in their place, and no empty lines',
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
  ['javascript:alert(1)//https://twitter.com/vantorel', undefined], // A press would run it.
])('%s is the embed %j', (url, embed) => expect(embedOf(url)).toEqual(embed))

test('no words of a document become markup of a page', () => {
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

test('a page tells its height on Android too, where a message stands alone', () => {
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
