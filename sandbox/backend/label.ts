import { sortBy, sumBy } from 'es-toolkit'
import {
  type HighlightItem,
  LabelOwner,
  type OnchainEntity,
  type OnchainLabel,
  OnchainLabelAddressType,
  OnchainLabelWalletTagType,
} from '@/data/label/records'
import { serverTime, type World } from '../world.ts'
import { holdingsOf, tradesOf } from '../world/holdings.ts'
import { movesBetween } from '../world/moves.ts'
import { entities, known, type Party } from '../world/people.ts'
import { signalsOf } from '../world/signals.ts'
import { type User, userOf } from '../world/users.ts'
import { watcherOf } from '../world/watchers.ts'
import { type Domain, numberedPage, type Params, refuse, withPictures } from './domain.ts'

const DAY_S = 86_400

/**
 * Returns three functions that take an address. `signals` counts the signals about it in the last week, and `txns` its
 * transactions in the last day. `tagsOf` returns the tokens that it has traded and its profit, as tags.
 */
function activityIn(world: World) {
  const now = serverTime(world)
  const tags = signalsOf(world)
    .filter(({ publish_time }) => publish_time > now - 7 * DAY_S)
    .flatMap((signal) => signal.tags.map(({ tag }) => tag))
  const moves = movesBetween(now - DAY_S, now)
  const addresses = moves.flatMap(({ who, venue }) => [who.address, venue.address])
  const traded = new Map<string, Set<string>>()
  for (const { who, token } of moves) traded.set(who.address, (traded.get(who.address) ?? new Set()).add(token))
  const count = (all: string[]) => {
    const counts = new Map<string, number>()
    for (const item of all) counts.set(item, (counts.get(item) ?? 0) + 1)
    return (address: string) => counts.get(address) ?? 0
  }
  const earned = (address: string) => {
    const trades = holdingsOf(address).map((holding) => tradesOf(address, holding, now))
    return Math.round(sumBy(trades, ({ realized_profit, unrealized_profit }) => realized_profit + unrealized_profit))
  }
  const { TOKEN, EARN_AMOUNT } = OnchainLabelWalletTagType
  const tagsOf = (address: string) => [
    ...Array.from(traded.get(address) ?? [], (tag) => ({ tag, tag_type: TOKEN })),
    ...[earned(address)].filter((tag) => tag > 0).map((tag) => ({ tag, tag_type: EARN_AMOUNT })),
  ]
  return { signals: count(tags), txns: count(addresses), tagsOf }
}
type Activity = ReturnType<typeof activityIn>

const { EXCHANGE, DEX, VC, TRADING_FIRM, MM, SM, KOL, ORG } = OnchainLabelAddressType
const kinds: Record<string, string> = {
  [EXCHANGE]: 'Exchange',
  [DEX]: 'DEX',
  [VC]: 'Venture capital',
  [TRADING_FIRM]: 'Trading firm',
  [MM]: 'Market maker',
  [SM]: 'Smart money',
  [KOL]: 'KOL',
  [ORG]: 'Organisation',
}

export const labelOf = (party: Party, activity?: Activity): OnchainLabel => ({
  label_id: party.label_id!,
  name: party.name,
  address: party.address,
  icon: 'color_#000000',
  label_type: LabelOwner.SYSTEM,
  address_type: party.kind,
  logo_url: party.logo,
  tags: activity && ![EXCHANGE, DEX].includes(party.kind as never) ? activity.tagsOf(party.address) : [],
  tag_type: kinds[party.kind],
  count_signals: activity?.signals(party.address) ?? 0,
  count_txn: activity?.txns(party.address) ?? 0,
})

const systemLabels = (world: World) => {
  const activity = activityIn(world)
  return Array.from(known.values(), (party) => labelOf(party, activity))
}
const systemEntities = (world: World): OnchainEntity[] => {
  const activity = activityIn(world)
  return entities.map(({ entity_id, name, kind, icon, logo, parties }) => {
    const label_wallets = parties.map((party) => labelOf(party, activity))
    const sum = (of: 'count_signals' | 'count_txn') => label_wallets.reduce((all, label) => all + label[of], 0)
    const counts = { count_signals: sum('count_signals'), count_txn: sum('count_txn') }
    const common = { entity_type: LabelOwner.SYSTEM, tags: [], tag_type: kinds[kind], ...counts }
    return { entity_id, name, icon, logo_url: logo, label_wallets, ...common }
  })
}

/** Filters and sorts a list as the request asks. `items` must start with the newest entry. */
function wanted<Item extends { name: string; icon: string }>(items: Item[], { icon, target = '', sort_type = '1' }: Params) {
  const fitting = items.filter((item) => {
    return (!icon || item.icon === icon) && item.name.toLowerCase().includes(target.trim().toLowerCase())
  })
  const field = ([undefined, 'icon', 'name'] as const)[Math.floor((Number(sort_type) - 1) / 2)]
  const sorted = field ? sortBy(fitting, [field]) : fitting
  const isReversed = field ? Number(sort_type) % 2 === 1 : sort_type === '2'
  return isReversed ? sorted.reverse() : sorted
}

/** The entities that the user has created. Each is a group of labels, which the user or the service has created. */
function ownEntities(world: World, user: User) {
  const labels = [...ownLabels(world, user), ...Array.from(known.values(), (party) => labelOf(party))]
  return watcherOf(world, user).entities.map(({ time: _, label_ids, ...entity }): OnchainEntity => {
    const label_wallets = label_ids.flatMap((id) => labels.find(({ label_id }) => label_id === id) ?? [])
    return { ...entity, entity_type: LabelOwner.PRIVATE, logo_url: '', tags: [], count_signals: 0, count_txn: 0, label_wallets }
  })
}

const idsOf = (label_ids: string) => label_ids.split(',').filter(Boolean).map(Number)
function refuseTaken(others: { name: string }[], name: string) {
  if (others.some((other) => other.name === name)) refuse('error_param', 'This name is taken')
}

function ownLabels(world: World, user: User): OnchainLabel[] {
  const common = { label_type: LabelOwner.PRIVATE, address_type: '', logo_url: '', tags: [], count_signals: 0, count_txn: 0 }
  return watcherOf(world, user).labels.map(({ time: _, ...label }) => ({ ...common, ...label }))
}

export const label: Domain = {
  get: {
    get_system_labels: (params, world, caller) => withPictures(numberedPage(wanted(systemLabels(world), params), params), caller),
    get_system_entities: (params, world, caller) =>
      withPictures(numberedPage(wanted(systemEntities(world), params), params), caller),
    get_private_labels: (params, world, caller) => numberedPage(wanted(ownLabels(world, userOf(world, caller)), params), params),
    get_private_entities: (params, world, caller) =>
      numberedPage(wanted(ownEntities(world, userOf(world, caller)), params), params),
    /** The labels and entities that appeared in most signals of the last week. */
    get_highlight_items: (_, world, caller) => {
      const labels = systemLabels(world).map((label): HighlightItem => ({
        ...label,
        item_type: 'label',
        item_id: 0,
        label_wallets: [],
      }))
      const groups = systemEntities(world).map(({ entity_id, ...entity }): HighlightItem => ({
        ...entity,
        item_type: 'entity',
        item_id: entity_id,
        address: '',
      }))
      const all = sortBy([...groups, ...labels], [({ count_signals }) => -count_signals])
      return withPictures({ items: all.slice(0, 10) }, caller)
    },

    get_label_by_address: ({ address = '' }, world, caller) => {
      if (!/^0x[0-9a-f]{40}$/i.test(address)) refuse('error_invalid_value', 'This is no address')
      const isAsked = (label: OnchainLabel) => label.address.toLowerCase() === address.toLowerCase()
      return { label_wallets: [...ownLabels(world, userOf(world, caller)), ...systemLabels(world)].filter(isAsked) }
    },
    check_valid_label_name: ({ label_name }, world, caller) => ({
      is_valid: Boolean(label_name) && ownLabels(world, userOf(world, caller)).every(({ name }) => name !== label_name),
    }),
    check_valid_entity_name: ({ entity_name }, world, caller) => ({
      is_valid:
        Boolean(entity_name) && watcherOf(world, userOf(world, caller)).entities.every(({ name }) => name !== entity_name),
    }),
    search_label: ({ target = '' }, world, caller) => {
      const fits = ({ name, address }: OnchainLabel) => `${name} ${address}`.toLowerCase().includes(target.toLowerCase())
      const all = [...ownLabels(world, userOf(world, caller)), ...systemLabels(world)]
      return withPictures({ label_wallets: all.filter(fits).slice(0, 20) }, caller)
    },
    search_entity: ({ target }, world, caller) => {
      const all = [...ownEntities(world, userOf(world, caller)), ...systemEntities(world)]
      return withPictures({ entities: wanted(all, { target }).slice(0, 20) }, caller)
    },
  },

  post: {
    /** A user has only one label per address: setting it again changes it. */
    set_private_label: ({ name = '', address = '', icon = 'color_#000000' }, world, caller) => {
      const watcher = watcherOf(world, userOf(world, caller))
      if (!name || !address) refuse('error_param', 'A label needs a name and an address')
      const earlier = watcher.labels.find((label) => label.address.toLowerCase() === address.toLowerCase())
      const label_id = earlier?.label_id ?? 1_000_000 + ++watcher.lastId
      const others = watcher.labels.filter((label) => label !== earlier)
      refuseTaken(others, name)
      watcher.labels = [{ label_id, name, address, icon, time: serverTime(world) }, ...others]
      return { label_id }
    },
    delete_private_label: ({ label_id }, world, caller) => {
      const watcher = watcherOf(world, userOf(world, caller))
      watcher.labels = watcher.labels.filter((label) => String(label.label_id) !== label_id)
    },
    create_private_entity: ({ name = '', label_ids = '', icon = 'color_#000000' }, world, caller) => {
      const watcher = watcherOf(world, userOf(world, caller))
      if (!name) refuse('error_param', 'An entity needs a name')
      refuseTaken(watcher.entities, name)
      const entity_id = 1_000_000 + ++watcher.lastId
      watcher.entities.unshift({ entity_id, name, icon, label_ids: idsOf(label_ids), time: serverTime(world) })
    },
    update_private_entity: ({ entity_id, name, label_ids, icon }, world, caller) => {
      const { entities: own } = watcherOf(world, userOf(world, caller))
      const changed =
        own.find((entity) => String(entity.entity_id) === entity_id) ?? refuse('error_param', 'There is no such entity')
      refuseTaken(
        own.filter((entity) => entity !== changed),
        name ?? '',
      )
      Object.assign(changed, { name: name ?? changed.name, icon: icon ?? changed.icon })
      if (label_ids !== undefined) changed.label_ids = idsOf(label_ids)
    },
    delete_private_entity: ({ entity_id }, world, caller) => {
      const watcher = watcherOf(world, userOf(world, caller))
      watcher.entities = watcher.entities.filter((entity) => String(entity.entity_id) !== entity_id)
    },
  },
}
