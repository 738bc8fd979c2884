import type { ServerResponse } from 'node:http'
import type { World } from './world.ts'

// Small stand-ins for pages outside the app that it links to: the alert bot's chat, the user's mailbox, the service's own site.

const frame = (title: string, body: string) => `<!doctype html>
<meta charset="utf-8"><meta name="viewport" content="width=device-width, initial-scale=1"><title>${title}</title>
<style>
  :root { color-scheme: light dark }
  body { font: 16px/1.5 system-ui; max-width: 560px; margin: 0 auto; padding: 24px 16px }
  form { display: grid; gap: 12px }
  button, input, select { font: inherit; padding: 10px 12px; width: 100%; box-sizing: border-box }
  [role=status] { min-height: 1.5em }
</style>
<h1>${title}</h1>${body}`

const escaped = (text: string) => text.replace(/[&<>"]/g, (sign) => `&#${sign.charCodeAt(0)};`)

/** The page that sends a code to the alert bot. With the real bot, the user writes the code into a chat. */
const bot = (code = '') => `
<form>
  ${
    code
      ? `<input type="hidden" name="code" value="${escaped(code)}"><input type="hidden" name="type" value="TELEGRAM"><input type="hidden" name="name" value="">`
      : `<label>Chat <input name="name" value="Trading desk" required></label>
         <label>App <select name="type"><option value="TELEGRAM">Telegram</option><option value="DISCORD">Discord</option></select></label>
         <label>Code <input name="code" autocomplete="off" required></label>`
  }
  <button>${code ? 'Link Telegram' : 'Link this chat'}</button>
  <p role="status"></p>
</form>
<script>
  document.querySelector('form').onsubmit = async (event) => {
    event.preventDefault()
    const body = JSON.stringify(Object.fromEntries(new FormData(event.target)))
    const { ok } = await fetch('/_sandbox/chats', { method: 'POST', body })
    document.querySelector('[role=status]').textContent = ok ? 'Linked. You can go back to the app.' : 'This code is not valid.'
  }
</script>`

const mailbox = ({ mails }: World) =>
  mails.length
    ? `<ul>${mails.map(({ to, code }) => `<li>${escaped(to)}: <a href="/confirm-email/${code}">Confirm your e-mail address</a></li>`).join('')}</ul>`
    : '<p>There are no mails yet.</p>'

const plain = (text: string) => `<p>${text}</p>`
const pages: Record<string, (world: World, query: URLSearchParams) => [title: string, body: string]> = {
  bot: (_, query) => ['Alert bot', bot(query.get('code') ?? '')],
  mailbox: (world) => ['Mailbox', mailbox(world)],
  tos: () => ['Terms of use', plain('Use the app as you like. Nothing here is financial advice.')],
  privacy: () => ['Privacy policy', plain('What you do in the sandbox stays on this machine.')],
  telegram: () => ['Telegram', plain('People who watch the chains talk here.')],
  twitter: () => ['Twitter', plain('What moved today, in short.')],
  discord: () => ['Discord', plain('Questions, answers and new ideas.')],
}

export function sendOutsidePage(response: ServerResponse, path: string, query: URLSearchParams, world: World) {
  const page = Object.hasOwn(pages, path) && pages[path]
  if (!page) return void response.writeHead(404).end()
  response.writeHead(200, { 'content-type': 'text/html; charset=utf-8', 'cache-control': 'no-store' })
  response.end(frame(...page(world, query)))
}
