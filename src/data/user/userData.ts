import type {
  NftCollection,
  NftItem,
  PointTransaction,
  ReferralClaim,
  ReferralInfo,
  ReferredUser,
  UserInfo,
  UserQuest,
} from './records'

/** Where the last failure of a request is kept until it is asked again. */
export type ErrorField =
  | 'errorGetNFTTokens'
  | 'errorGetUserInfo'
  | 'errorUpdateUserInfo'
  | 'errorGenAvatarAssetUploadUrl'
  | 'errorSyncQuest'
  | 'errorClaimQuest'
  | 'errorGetReferralInfo'
  | 'errorGetReferralClaimHistory'
  | 'errorClaimReferralReward'
  | 'errorGetReferredUser'
  | 'errorGetEventQuestDetail'
export type RunningMark = 'isFetchingGetReferralClaimHistory' | 'isLoadingClaimReferralReward'

/** All that is known of one user, as it is saved. What has never been fetched is missing. */
export type UserData = Partial<Record<ErrorField, string | null> & Record<RunningMark, boolean>> & {
  info?: UserInfo
  /** The last three, newest first. */
  recentSendingAddress?: { address: string }[]

  quests?: UserQuest[]
  /** When the daily quests are renewed, in milliseconds of the phone's clock. */
  dailyRenewalTs?: number
  eventQuest?: Record<number, Record<string, unknown>>
  /** The ledger of points, newest first; `lastTxnId` is where its next page begins. */
  transactions?: PointTransaction[]
  lastTxnId?: number

  referralInfo?: ReferralInfo
  referralClaimHistory?: ReferralClaim[]
  referredUsers?: ReferredUser[]
  referred_user_last_update_time?: number

  [chainId: number]: { collections?: NftCollection[]; nftItems?: Record<string, NftItem[]> } | undefined
}

/** A user of whom nothing is known yet. */
export const nobody: UserData = {}

/** The users that the accounts of this wallet have been signed in as. */
export type UserState = { errorMarkSignalRead?: string | null; [userId: number]: UserData | undefined }
