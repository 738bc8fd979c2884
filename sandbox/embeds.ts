import type { ServerResponse } from 'node:http'

// Small stand-ins for the scripts and pages with which other services embed their posts and videos. They imitate only what the
// app relies on: the markup that a script looks for, its events, and the message with a page's height.

const tweet = `
for (const post of document.querySelectorAll('.twitter-tweet')) {
  const [, account, , id = '1'] = new URL(post.querySelector('a').href).pathname.split('/')
  const isDark = post.dataset.theme === 'dark'
  const texts = [
    'Three funds took coins off exchanges within the same hour. We have seen this pattern four times this year.',
    'Quiet day on the surface. Below it, fresh wallets bought more than in the whole week before.',
  ]
  const card = document.createElement('article')
  card.style = 'font: 15px/1.4 system-ui; padding: 12px 16px; border: 1px solid; border-radius: 12px; ' +
    (isDark ? 'color: #fff; background: #15202b; border-color: #425364' : 'color: #0f1419; background: #fff; border-color: #cfd9de')
  const line = (text, style) => card.append(Object.assign(document.createElement('div'), { textContent: text, style }))
  line(account, 'font-weight: 700; text-transform: capitalize')
  line('@' + account, 'opacity: .6; margin-bottom: 8px')
  line(texts[Number(id.slice(-1)) % 2], 'font-size: 17px')
  line('9:41 · ' + (Number(id.slice(-3)) % 90 + 10) + ' replies', 'opacity: .6; margin-top: 12px')
  post.replaceWith(card)
}`

const scene = `'<svg viewBox="0 0 16 9" preserveAspectRatio="xMidYMid slice" style="position:absolute;inset:0;width:100%;height:100%">' +
  '<rect width="16" height="9" fill="#101530"/><path d="M0 7l3-2 2 1 4-4 3 2 4-3v8H0z" fill="#3D6DFC" opacity=".5"/>' +
  '<circle cx="8" cy="4.5" r="1.2" fill="#fff"/><path d="M7.6 3.8v1.4l1.2-.7z" fill="#101530"/></svg>'`

const youtube = `
window.YT = {
  Player: class {
    constructor(id, { videoId, events }) {
      if (videoId === 'missing') return void setTimeout(() => events.onError?.({ data: 100 }))
      document.getElementById(id).innerHTML = ${scene}
      setTimeout(() => events.onReady?.({}))
    }
  },
}
window.onYouTubeIframeAPIReady?.()`

const tiktok = `<!doctype html><meta charset="utf-8"><title>Video</title>
<body style="margin:0"><div style="position:relative;height:560px" id="scene"></div>
<div style="font:15px/1.4 system-ui;padding:12px 16px;background:#fff;color:#161823"><b>@vantorel</b><br>Where the coins went today</div>
<script>
  document.getElementById('scene').innerHTML = ${scene}
  const tell = () => parent.postMessage(JSON.stringify({ type: 'height', value: document.body.offsetHeight }), '*')
  tell()
  new ResizeObserver(tell).observe(document.body)
</script>`

const pages: Record<string, [type: string, text: string]> = {
  'tweet.js': ['text/javascript', tweet],
  'youtube.js': ['text/javascript', youtube],
  tiktok: ['text/html', tiktok],
}

export function sendEmbed(response: ServerResponse, path: string) {
  const [type, text] = pages[path.split('/')[0]!] ?? []
  if (!type) return void response.writeHead(404).end()
  response.writeHead(200, { 'content-type': `${type}; charset=utf-8` }).end(text)
}
