/** A post or video of another service, which is shown instead of the link to it. */
export type Embed =
  | { type: 'tiktok'; id: string }
  | { type: 'tweet'; url: string }
  | { type: 'youtube'; id: string; isShort: boolean }

const TIKTOK = /tiktok\.com.*\/video\/(\d+)/i
// Must match from the start, because the page links to this URL. "javascript:alert(1)//https://x.com/a" is no post.
const TWEET = /^https?:\/\/(www\.)?(twitter|x)\.com\/\w+/
const youtubeHost = String.raw`(?:https?:\/\/)?(?:(?:m|www)\.)?(?:youtube(?:-nocookie)?\.com|youtube\.googleapis\.com)`
const SHORT = new RegExp(String.raw`${youtubeHost}.*\/shorts\/[\w-]+`, 'i')
// The id follows the last marker, such as "v=" or "embed/", which the greedy `.*` finds.
const YOUTUBE = new RegExp(
  String.raw`(?:${youtubeHost}.*(?:vi?[/=]|e\/|embed\/|shorts\/|user\/.*\/u\/\d+\/)|youtu\.be\/)([\w-]+)`,
  'i',
)

/** The embed for a link that stands alone in a document, undefined if it stays a link. */
export function embedOf(url: string): Embed | undefined {
  const tiktok = TIKTOK.exec(url)?.[1]
  if (tiktok) return { type: 'tiktok', id: tiktok }
  if (TWEET.test(url)) return { type: 'tweet', url }
  const youtube = YOUTUBE.exec(url)?.[1]
  return youtube ? { type: 'youtube', id: youtube, isShort: SHORT.test(url) } : undefined
}

/** Whether a URL may load inside the frame of a TikTok video. All others open outside the app. */
export const isTiktokEmbed = (url: string) => /tiktok\.com\/embed\/(.*\/)?\d+/i.test(url)
