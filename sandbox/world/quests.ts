import { QuestType, QuestUserStatus, type UserQuest } from '@/data/user/records'
import { serverTime, type World } from '../world.ts'
import type { User } from './users.ts'

/** The user's actions that count towards quests. */
export type QuestAction = 'login' | 'signal' | 'link' | 'nickname' | 'avatar' | 'email' | 'backup' | 'alert' | 'graph'
type Quest = Pick<UserQuest, 'quest_id' | 'title' | 'icon' | 'reward_point' | 'deep_link' | 'external_link'> & {
  quest_type: UserQuest['quest_type']
  action: QuestAction
  times?: number
}

const { NEWBIE_TASKS, DAILY_TASKS, ACHIEVEMENT_TASKS } = QuestType
const profile = 'vantorel://account/route=profile'
const list: Quest[] = [
  {
    quest_id: 1,
    quest_type: NEWBIE_TASKS,
    action: 'nickname',
    title: 'Choose a nickname',
    icon: 'icon://username',
    reward_point: 10,
    deep_link: profile,
  },
  {
    quest_id: 2,
    quest_type: NEWBIE_TASKS,
    action: 'avatar',
    title: 'Choose a profile picture',
    icon: 'icon://avatar',
    reward_point: 10,
    deep_link: profile,
  },
  {
    quest_id: 3,
    quest_type: NEWBIE_TASKS,
    action: 'email',
    title: 'Confirm your e-mail address',
    icon: 'icon://email',
    reward_point: 20,
    deep_link: 'vantorel://account/route=alert_settings',
  },
  {
    quest_id: 4,
    quest_type: NEWBIE_TASKS,
    action: 'backup',
    title: 'Back up your wallet',
    icon: 'icon://wallet',
    reward_point: 50,
    deep_link: 'vantorel://backup',
  },
  { quest_id: 101, quest_type: DAILY_TASKS, action: 'login', title: 'Open the app', icon: 'icon://check_in', reward_point: 5 },
  {
    quest_id: 102,
    quest_type: DAILY_TASKS,
    action: 'signal',
    title: 'Read a signal',
    icon: 'icon://signal',
    reward_point: 5,
    deep_link: 'vantorel://signals',
  },
  {
    quest_id: 103,
    quest_type: DAILY_TASKS,
    action: 'link',
    title: 'Read the news of the day',
    icon: 'icon://news',
    reward_point: 5,
    deep_link: 'vantorel://feed',
    external_link: 'https://vantorel.example/news',
  },
  {
    quest_id: 1001,
    quest_type: ACHIEVEMENT_TASKS,
    action: 'login',
    times: 7,
    title: 'Open the app on 7 days',
    icon: 'icon://login',
    reward_point: 50,
    deep_link: 'vantorel://feed',
  },
  {
    quest_id: 1002,
    quest_type: ACHIEVEMENT_TASKS,
    action: 'signal',
    times: 20,
    title: 'Read 20 signals',
    icon: 'icon://signal',
    reward_point: 50,
    deep_link: 'vantorel://signals',
  },
  {
    quest_id: 1003,
    quest_type: ACHIEVEMENT_TASKS,
    action: 'alert',
    times: 5,
    title: 'Set 5 alerts',
    icon: 'icon://alert',
    reward_point: 50,
    deep_link: 'vantorel://notification',
  },
  {
    quest_id: 1004,
    quest_type: ACHIEVEMENT_TASKS,
    action: 'graph',
    times: 3,
    title: 'Build 3 graphs',
    icon: 'icon://visualizer',
    reward_point: 100,
    deep_link: 'vantorel://account/route=visualizer',
  },
]

const DAY_S = 86_400
const dayOf = (world: World) => Math.floor(serverTime(world) / DAY_S)
/** The `user_quest_id`. A daily quest gets a new one each day. */
const userQuestId = (world: World, { quest_id, quest_type }: Quest) =>
  (quest_type === DAILY_TASKS ? dayOf(world) * 10_000 : 0) + quest_id

export const dailyTimeLeft = (world: World) => DAY_S - (serverTime(world) % DAY_S)

/** Counts an action of the user towards all quests that need it. */
export function countAction(world: World, { counts }: User, action: QuestAction) {
  for (const quest of list) {
    if (quest.action !== action) continue
    const id = userQuestId(world, quest)
    counts[id] = (counts[id] ?? 0) + 1
  }
}

/** Counts only the first login of each day. */
export function countLogin(world: World, user: User) {
  const today = list.find(({ quest_id }) => quest_id === 101)!
  if (!user.counts[userQuestId(world, today)]) countAction(world, user, 'login')
}

export const questsOf = (world: World, { counts, claimed }: User): UserQuest[] =>
  list.map((quest) => {
    const { action: _, times = 1, ...shown } = quest
    const id = userQuestId(world, quest)
    const current = Math.min(counts[id] ?? 0, times)
    const reached = current === times ? QuestUserStatus.REACHED : QuestUserStatus.ONGOING
    const status = claimed.includes(id) ? QuestUserStatus.CLAIMED : reached
    return { ...shown, user_quest_id: id, status, current_number: current, required_num: times }
  })
