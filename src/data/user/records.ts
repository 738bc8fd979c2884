/** Why a reward or referral code is refused. */
export const ERewardError = {
  NOT_EXIST: 'error_not_exist',
  CLAIMED_CODE: 'error_claimed_code',
  EXCEED_LIMIT: 'error_exceed_limit',
  EXPIRED_CODE: 'error_expired_code',
  FORBIDDEN: 'error_forbidden',
  CLAIM_YOUR_CODE: 'error_claim_your_code',
  REFERRED: 'error_referred',
} as const
export const EditType = { NICKNAME: 0, EMAIL: 1 } as const
/** Members of the beta programme have VTR_BETA. */
export const UserStatus = { NORMAL: 0, VTR_BETA: 1 } as const

export const QuestType = { NEWBIE_TASKS: 1, DAILY_TASKS: 100, ACHIEVEMENT_TASKS: 1000, EVENT_TASKS: 10000 } as const
/** The reward of a REACHED quest can be claimed. */
export const QuestUserStatus = { ONGOING: 1, REACHED: 2, CLAIMED: 3, EXPIRED: 4 } as const

/** The kinds of newbie, daily and achievement quests. */
export const QuestSubTypeNewbie = { UPDATE_USERNAME: 1, UPDATE_AVATAR: 2, UPDATE_EMAIL: 3 } as const
export const QuestSubTypeDaily = { DAILY_LOGIN: 1, READ_NEWS: 2, LIKE_NEWS: 3, ADD_COMMENTS: 4 } as const
export const QuestSubTypeAchievement = { CONSECUTIVE_LOGIN: 1, READ_NEWS: 2, LIKE_NEWS: 3, ADD_COMMENTS: 4 } as const

export const UserRole = {
  NORMAL: 0,
  TAVRIN_ADMIN: 100,
  TAVRIN_EDITOR: 101,
  TAVRIN_CONTRIBUTOR: 102,
  PARTNER_ADMIN: 1000,
} as const

export const EmailVerificationStatus = { NOT_VERIFIED: 0, PENDING: 1, VERIFIED: 2 } as const
/** Why the code from a confirmation e-mail is refused. */
export const ConfirmEmailResponseType = { USED_CODE: 'used code', NOT_EXIST: 'not exist', NOT_FOUND: 'not found' } as const

export const UserPointTxnStatus = { PENDING: 1, DONE: 2 } as const

type CodeOf<Codes> = Codes[keyof Codes]

/** A user as the back end describes them. */
export type UserRecord = {
  nickname?: string
  avatar_url?: string
  email?: string
  role?: CodeOf<typeof UserRole>
  referred_code?: string
  point?: number
  user_status?: number
  email_status?: CodeOf<typeof EmailVerificationStatus>
  lang?: string
}

export type UserInfo = {
  /** The wallet address and the account that the profile was fetched for. */
  address?: string
  accountId?: string
  nickname?: string
  avatar?: string
  email?: string
  role?: UserRecord['role']
  referredCode?: string
  /** The balance of points. */
  point?: number
  userStatus?: number
  emailStatus?: UserRecord['email_status']
  lang?: string
}

/** A change of the points balance, from `before_point` to `after_point`. */
export type PointTransaction = {
  txn_id: number
  title: string
  before_point: number
  after_point: number
  status: CodeOf<typeof UserPointTxnStatus>
  /** Unix seconds. */
  update_time: number
}

export type UserQuest = {
  /** The id that claims send: each user has their own copy of a quest. */
  user_quest_id: number
  quest_id: number
  title: string
  /** A URL, or "icon://" and the name of an icon. */
  icon: string
  reward_point: number
  status: CodeOf<typeof QuestUserStatus>
  quest_type: CodeOf<typeof QuestType>
  deep_link?: string
  external_link?: string
  /** The progress of an achievement, and its goal. */
  current_number?: number
  required_num?: number
}
/** A quest whose reward has just been claimed, with the points that were added. */
export type ClaimedQuest = UserQuest & { txn_info?: PointTransaction }

export type ReferralInfo = {
  /** The user's own code; empty until there is one. */
  code: string
  total_claimable_point: number
  total_claimed_point: number
  /** How many users may join with the code (0 when unknown), and how many have. */
  total_limit?: number
  total_referee: number
  /** The points that the user gets for a new friend, and those that the friend gets. */
  refer_reward: number
  referee_award: number
  /** The friend whose code the user has joined with, and when, in Unix seconds. */
  referred_by_name?: string
  referred_by_avatar?: string
  referred_ts?: number
}
/** `name` is empty until the friend has chosen one. `point` is 0 while the reward is pending. */
export type ReferredUser = { name: string; avatar_url: string; point: number; update_time: number }
export type ReferralClaim = { claim_id: number }

/** The name of the promotion, or of the friend whose code it is, and the reward in points. */
export type PromotionCodeInfo = { name?: string; reward_amount?: number }

export type NftCollection = {
  symbol: string
  name: string
  img_url: string
  nft_count: number
  creator_name: string
  creator_link: string
}
export type NftItem = {
  /** The symbol of the item's collection. */
  symbol: string
  token_id: string
  name: string
  img_url: string
  contract_address: string
  contract_name: string
}
