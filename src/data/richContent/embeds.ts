/** A post or video of another service, shown in place of the link to it. */
export type Embed =
  | { type: 'tiktok'; id: string }
  | { type: 'tweet'; url: string }
  | { type: 'youtube'; id: string; isShort: boolean }

const TIKTOK = /tiktok\.com.*\/video\/(\d+)/i
// From the start on: the link is opened as it stands, so nothing may come before the service's own address.
const TWEET = /^https?:\/\/(www\.)?(twitter|x)\.com\/\w+/
const youtubeHost = String.raw`(?:https?:\/\/)?(?:(?:m|www)\.)?(?:youtube(?:-nocookie)?\.com|youtube\.googleapis\.com)`
const SHORT = new RegExp(String.raw`${youtubeHost}.*\/shorts\/[\w-]+`, 'i')
// The last marker that an id follows gives the id.
const YOUTUBE = new RegExp(
  String.raw`(?:${youtubeHost}.*(?:vi?[/=]|e\/|embed\/|shorts\/|user\/.*\/u\/\d+\/)|youtu\.be\/)([\w-]+)`,
  'i',
)

/** What a link of its own in a document becomes; undefined for one that stays a link. */
export function embedOf(url: string): Embed | undefined {
  const tiktok = TIKTOK.exec(url)?.[1]
  if (tiktok) return { type: 'tiktok', id: tiktok }
  if (TWEET.test(url)) return { type: 'tweet', url }
  const youtube = YOUTUBE.exec(url)?.[1]
  return youtube ? { type: 'youtube', id: youtube, isShort: SHORT.test(url) } : undefined
}

/** Whether a page of TikTok's embeds may open in the frame of a video. All others open outside the app. */
export const isTiktokEmbed = (url: string) => /tiktok\.com\/embed\/(.*\/)?\d+/i.test(url)
