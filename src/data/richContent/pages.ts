import type { Part, Span } from './blocks'

/** Words of others as they stand, in the text of a page or in an attribute. */
const escape = (text: string) => text.replace(/[&<>"']/g, (sign) => `&#${sign.charCodeAt(0)};`)

/** Messages to the view around the page, as it reads them: `{type, value}`. */
const TELL = `
  const tell = (type, value) => (window.ReactNativeWebView ?? parent).postMessage(JSON.stringify({ type, value }), '*')`
/** Tells how high the page is, and again whenever that changes. */
export const TELL_HEIGHT = `${TELL}
  new ResizeObserver(() => tell('height', document.body.offsetHeight)).observe(document.body)`

const page = (style: string, body: string, script: string) => `<!doctype html>
<meta charset="utf-8"><meta name="viewport" content="width=device-width, user-scalable=no">
<style>body { margin: 0; display: flow-root } ${style}</style>
<body>${body}<script>{${script}}</script>`

type Look = { color: string; linkColor: string; isSmall?: boolean; textScale: number }

/** A text as a page, for the web view that shows it on iPhones. */
export function textPage(parts: Part[], { color, linkColor, isSmall, textScale }: Look) {
  const sizes = isSmall ? { text: 12, one: 12, two: 12 } : { text: 14, one: 22, two: 18 }
  const heading = `font-family: ${isSmall ? 'Inter' : 'Inter-Bold'}; font-weight: normal; line-height: 1.3; margin: 12px 0`
  return page(
    `body { font: ${sizes.text}px/1.45 Inter, system-ui; color: ${color}; -webkit-text-size-adjust: ${100 * textScale}% }
    p { margin: 0 0 12px; white-space: pre-wrap } body > :first-child { margin-top: 0 } body > :last-child { margin-bottom: 0 }
    h1 { font-size: ${sizes.one}px; ${heading} } h2 { font-size: ${sizes.two}px; ${heading} }
    a { color: ${linkColor}; text-decoration: none }
    strong { font-family: ${isSmall ? 'Inter' : 'Inter-Bold'}; font-weight: normal }
    ul, ol { margin: 0 0 12px; padding-left: 24px } li p { margin-bottom: 8px }
    blockquote { margin: 12px 0 12px 10px; padding-left: 10px; border-left: 2px solid ${color}30 } blockquote > :last-child { margin: 0 }`,
    htmlOf(parts, isSmall),
    TELL_HEIGHT,
  )
}

const tags = { paragraph: 'p', 'heading-one': 'h1', 'heading-two': 'h2' }

const htmlOf = (parts: Part[], isSmall?: boolean): string => parts.map((part) => htmlOfPart(part, isSmall)).join('')

function htmlOfPart(part: Part, isSmall?: boolean): string {
  if (part.type === 'blank') return '<p><br></p>'
  if (part.type === 'quote') return `<blockquote>${htmlOf(part.parts, isSmall)}</blockquote>`
  if (part.type === 'list') {
    const tag = part.isNumbered ? 'ol' : 'ul'
    return `<${tag}>${part.items.map((item) => `<li>${htmlOf(item, isSmall)}</li>`).join('')}</${tag}>`
  }
  const tag = tags[part.style]
  const align = part.align ? ` style="text-align: ${part.align}"` : ''
  return `<${tag}${align}>${part.spans.map((span) => htmlOfSpan(span, isSmall)).join('')}</${tag}>`
}

function htmlOfSpan({ text, color, url, ...marks }: Span, isSmall?: boolean) {
  const tag = (marks.code && 'code') || (marks.underline && 'u') || (marks.italic && 'em') || (marks.bold && 'strong') || 'span'
  const style = color && !isSmall ? ` style="color: ${escape(color)}"` : ''
  const words = `<${tag}${style}>${escape(text)}</${tag}>`
  return url === undefined ? words : `<a href="${escape(url)}">${words}</a>`
}

/** A post, drawn by its service's own script. Tells `height`. */
export const tweetPage = (url: string, theme: 'dark' | 'light', script: string) =>
  page(
    '.twitter-tweet { margin: 0 !important }',
    `<blockquote class="twitter-tweet" data-theme="${theme}"><a href="${escape(url)}"></a></blockquote>
    <script async src="${escape(script)}"></script>`,
    TELL_HEIGHT,
  )

/** A video in its service's own player. Tells `ready`, or `failed`. */
export const videoPage = (id: string, script: string) =>
  page(
    'html, body, #player { display: block; width: 100%; height: 100%; overflow: hidden }',
    '<div id="player"></div>',
    `${TELL}
    window.onYouTubeIframeAPIReady = () => new YT.Player('player', {
      videoId: ${JSON.stringify(id).replaceAll('<', '\\u003c')},
      playerVars: { playsinline: 1 },
      events: { onReady: () => tell('ready'), onError: () => tell('failed') },
    })
    document.head.append(Object.assign(document.createElement('script'), { src: ${JSON.stringify(script)}, onerror: () => tell('failed') }))`,
  )
