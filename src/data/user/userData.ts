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

/** The fields that hold the last error of a request, until it is sent again. */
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
export type RunningFlag = 'isFetchingGetReferralClaimHistory' | 'isLoadingClaimReferralReward'

/** Everything that is saved about one user. Fields that have never been fetched are missing. */
export type UserData = Partial<Record<ErrorField, string | null> & Record<RunningFlag, boolean>> & {
  info?: UserInfo
  /** The last three addresses, newest first. */
  recentSendingAddress?: { address: string }[]

  quests?: UserQuest[]
  /** When the daily quests are renewed, in milliseconds of the phone's clock. */
  dailyRenewalTs?: number
  eventQuest?: Record<number, Record<string, unknown>>
  /** The changes of the points balance, newest first. The next page begins after `lastTxnId`. */
  transactions?: PointTransaction[]
  lastTxnId?: number

  referralInfo?: ReferralInfo
  referralClaimHistory?: ReferralClaim[]
  referredUsers?: ReferredUser[]
  referred_user_last_update_time?: number

  [chainId: number]: { collections?: NftCollection[]; nftItems?: Record<string, NftItem[]> } | undefined
}

/** The data of a user before anything has been fetched. */
export const unknownUser: UserData = {}

/** By user id: the users that the accounts of this wallet have been signed in as. */
export type UserState = { errorMarkSignalRead?: string | null; [userId: number]: UserData | undefined }
