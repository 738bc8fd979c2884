import { isPlainObject } from 'es-toolkit'
import { listOf, number, readerOf, text } from '@/data/readerOf'
import { ComparisonType, type FollowedToken, type TokenAlert, type Topics } from './records'

const token = { token_name: '', logo_url: '' }
export const readToken = readerOf<FollowedToken>()({ token_id: text }, token)
const readTokenAlert = readerOf<TokenAlert>()(
  { alert_id: number, token_id: text },
  {
    ...token,
    comparison_type: ComparisonType.EQUAL,
    target_price: 0,
    current_price: 0,
    create_time: 0,
  },
)

/** Checks `tokens` and `tags`, and keeps all other fields as they are. */
export const readTopics = (sent: unknown): Topics | undefined =>
  isPlainObject(sent)
    ? { ...sent, tokens: listOf(readTokenAlert)(sent.tokens), tags: listOf<string>(text)(sent.tags) }
    : undefined
