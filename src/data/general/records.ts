/** A chain as the back end describes it. */
export type ChainRecord = { chain_id: number; chain_type: number; name: string; logo_url: string }

export type GlobalConfig = { chain_list?: ChainRecord[] }
