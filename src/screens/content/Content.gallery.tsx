import { View } from 'react-native'
import { ENodeType } from '@/data/richContent/document'
import { ContentView } from './ContentView'
import { Teaser } from './Teaser'

const element = (type: string, ...children: (object | string)[]) => ({
  type,
  children: children.map((child) => (typeof child === 'string' ? { text: child } : child)),
})
const paragraph = (...children: (object | string)[]) => element(ENodeType.PARAGRAPH, ...children)
const item = (...children: (object | string)[]) => element(ENodeType.LIST_ITEM, ...children)
const link = (text: string, url: string) => ({ ...element(ENodeType.LINK, text), url })
const image = (width: number, height: number) => ({
  ...element(ENodeType.IMAGE, ''),
  url: `data:image/svg+xml,${encodeURIComponent(
    `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 8 8" preserveAspectRatio="none"><path fill="#3D6DFC" d="M0 0h8v8H0z"/><path fill="#6F8AF5" d="M0 8l3-4 2 2 3-4v6z"/></svg>`,
  )}`,
})

const start = paragraph(
  link('Northgate Fund', 'vantorel://token/ETH'),
  ' took ',
  { text: '18,400 ETH', bold: true },
  ' off an exchange within forty minutes. The last time the same group did this, the price rose 9% in the week that followed.',
)
const list = element(
  ENodeType.BULLETED_LIST,
  item('An address that has only ever received, and got the larger part of the coins in one transfer'),
  item('Two fresh wallets, ', { text: '+$4.2M', color: '#33CA7F' }),
)
const article = [
  element(ENodeType.HEADING_ONE, 'Three funds leave the exchanges'),
  start,
  paragraph('Nothing has moved on since.'),
  image(1200, 675),
  element(ENodeType.HEADING_TWO, 'Where the coins went'),
  list,
  paragraph('The order in which it happened:'),
  element(
    ENodeType.NUMBER_LIST,
    item('A test payment'),
    item('The rest, ten minutes later'),
    item({ text: '0x71C7656E', code: true }),
  ),
  element(ENodeType.BLOCK_QUOTE, { text: 'Coins that go into cold storage are seldom sold within the month.', italic: true }),
  link('A post', 'https://twitter.com/vantorel/status/1790000000000000001'),
  paragraph('<img src=x onerror=alert(1)>'),
  link('A video', 'https://www.youtube.com/watch?v=vtr0001demo'),
  link('One that has gone', 'https://youtu.be/missing'),
  link('Another', 'https://www.tiktok.com/@vantorel/video/7300000000000000001'),
]

export const Samples = () => (
  <View style={{ marginHorizontal: -16, gap: 24 }}>
    <Teaser content={JSON.stringify([start, image(600, 200)])} />
    <ContentView isSmall content={JSON.stringify([start, list])} />
    <ContentView content={JSON.stringify(article)} />
  </View>
)
