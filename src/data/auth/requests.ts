import { request } from '@/data/request'
import { currentLanguage } from '@/i18n/language'
import { number, readerOf, text } from '@/data/readerOf'
import { type Answer, post } from '@/store/request'
import { heldToken } from './selectors'

/** Proof that the user owns an address: the signature of a message, and in `signature_extra` what the message was made of. */
export type AddressProof = {
  chain_id: number
  wallet_address: string
  account_id: string
  signature: string
  signature_extra: string
  public_key: string
}
type Sent = { uid?: unknown; error?: unknown } | undefined
type TokenAnswer = { access_token: string; expiry_time: number }
const read = readerOf<TokenAnswer>()({ access_token: text, expiry_time: number }, {})

/** A token counts whatever the result says; an answer without one leaves the held token as it is. */
const holdsToken = ({ data }: Answer<Sent>) => Boolean(read(data)?.expiry_time && !data?.error)
function readToken(sent: unknown) {
  const token = read(sent)
  return token && { accessToken: token.access_token, expiryTime: token.expiry_time * 1000 }
}
/** A sign-in also says who it is that has signed in. A renewal does not: it is for the same user. */
function readSignIn(sent: Sent) {
  const token = readToken(sent)
  const uid = number(sent?.uid)
  return token && uid !== undefined ? { ...token, uid } : undefined
}
const provedAccount = ({ account_id, chain_id }: AddressProof) => ({ accountId: account_id, chainId: chain_id })

export const genAccessToken = request('AUTH_GEN_ACCESS_TOKEN', {
  take: 'latestOfAll',
  call: (proof: AddressProof) => post<Sent>('auth/gen_access_token', { ...proof, lang: currentLanguage() }),
  about: provedAccount,
  accepts: holdsToken,
  success: readSignIn,
})

/** Gives another chain of the signed-in user a token of its own. */
export const linkAccessToken = request('AUTH_LINK_ACCESS_TOKEN', {
  take: 'latestOfAll',
  call: (proof: AddressProof, { state }) => {
    const accessToken = heldToken(state) // of the chain that the user comes from
    return post<Sent>('auth/link_access_token', { ...proof, accessToken, lang: currentLanguage() })
  },
  about: provedAccount,
  accepts: holdsToken,
  success: readSignIn,
})

type Registration = { accountId: string; chainId: number; pushToken: string }

/** Renews a token that still holds. */
export const exchangeAccessToken = request('AUTH_EXCHANGE_ACCESS_TOKEN', {
  call: ({ pushToken }: Registration) => post<Sent>('auth/exchange_access_token', { push_token: pushToken }),
  about: ({ accountId, chainId }) => ({ accountId, chainId }),
  accepts: holdsToken,
  success: readToken,
})

/** Tells the back end where to send the notifications of an account. */
export const updatePushToken = request('AUTH_UPDATE_PUSH_TOKEN', {
  call: ({ pushToken }: Registration) => post('auth/update_push_token', { push_token: pushToken }),
  about: ({ accountId, chainId }) => ({ accountId, chainId }),
})
