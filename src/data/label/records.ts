/** The kind of a labelled address. */
export const OnchainLabelAddressType = {
  UNKNOWN: '',
  EXCHANGE: 'exchange',
  DEX: 'dex',
  DAPP: 'dapp',
  ORG: 'org',
  BOT: 'bot',
  MM: 'mm',
  DEV: 'dev',
  SM: 'sm',
  KOL: 'kol',
  MULLTI_SIGN: 'multi_sign',
  TRADING_FIRM: 'trading_firm',
  VC: 'vc',
  OTHER: 'other',
} as const
export const OnchainLabelWalletTagType = { TOKEN: 1, NOTE: 2, EARN_AMOUNT: 3, RELATED_ADDRESS: 4, RELATED_ORG: 5 } as const

/** SYSTEM labels and entities are the service's and visible to everyone. PRIVATE ones are the user's own. */
export const LabelOwner = { SYSTEM: 0, PRIVATE: 1 } as const
export type LabelOwner = (typeof LabelOwner)[keyof typeof LabelOwner]

/** A name that the service or the user has given to an address. */
export type OnchainLabel = {
  label_id: number
  name: string
  address: string
  /** The label's colour, such as "color_#F5222D". */
  icon: string
  label_type: LabelOwner
  /** An OnchainLabelAddressType. */
  address_type: string
  logo_url: string
  /** What the service knows about the address. `tag_type` is an OnchainLabelWalletTagType. */
  tags: { tag: string | number; tag_type: number }[]
  /** What kind of address it is, as free text. */
  tag_type?: string
  /** New signals of the last week. */
  count_signals: number
  /** New transactions of the last day. */
  count_txn: number
}

/** Labelled addresses that belong together. */
export type OnchainEntity = Pick<
  OnchainLabel,
  'name' | 'icon' | 'logo_url' | 'tags' | 'tag_type' | 'count_signals' | 'count_txn'
> & {
  entity_id: number
  entity_type: LabelOwner
  label_wallets: OnchainLabel[]
}

/** A label or an entity that the service recommends. An entity has an `item_id`, a label an `address`. */
export type HighlightItem = Pick<OnchainLabel, 'name' | 'address' | 'logo_url' | 'icon' | 'count_signals' | 'count_txn'> & {
  item_type: 'label' | 'entity'
  item_id: number
  label_wallets: OnchainLabel[]
}

/** The colours that a label or an entity can have. New ones are black. */
export const labelColours = [
  'color_#000000',
  'color_#F5222D',
  'color_#FFA940',
  'color_#40CB5F',
  'color_#13C2C2',
  'color_#1A99F4',
  'color_#2F54EB',
  'color_#574AE2',
  'color_#D14BE7',
] as const
