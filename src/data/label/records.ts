/** Whose a label or an entity is: the service's, which everybody sees, or the user's own. */
export const LabelOwner = { SYSTEM: 0, PRIVATE: 1 } as const
export type LabelOwner = (typeof LabelOwner)[keyof typeof LabelOwner]

/** The name of an address. */
export type OnchainLabel = {
  label_id: number
  name: string
  address: string
  /** Its colour, such as "color_#F5222D". */
  icon: string
  label_type: LabelOwner
  /** An OnchainLabelAddressType. */
  address_type: string
  logo_url: string
  tags: { tag: string | number; tag_type: number }[]
  /** New signals of the last week. */
  count_signals: number
  /** New transactions of the last day. */
  count_txn: number
}

/** Labelled addresses that belong together. */
export type OnchainEntity = Pick<OnchainLabel, 'name' | 'icon' | 'logo_url' | 'tags' | 'count_signals' | 'count_txn'> & {
  entity_id: number
  entity_type: LabelOwner
  label_wallets: OnchainLabel[]
}
