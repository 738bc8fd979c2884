import { type ReactNode, useEffect, useEffectEvent, useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { isRefusal } from '@/store/isRefusal'
import type { PromotionCodeInfo } from '@/data/user/records'
import { getUserInfo, getUserReferralInfo } from '@/data/user/requests'
import { useAppDispatch } from '@/data/useAppSelector'
import { strings } from '@/i18n/strings'
import { useSubmit } from '@/screens/useSubmit'
import type { End } from '@/store/runner'
import { Announcement } from '@/ui/notices/Announcement'
import { Button } from '@/ui/press/Button'
import { DashedDivider } from '@/ui/cards/Divider'
import { Image } from '@/ui/pictures/Image'
import { Images } from '@/ui/pictures/Images'
import type { Question } from '@/ui/sheets/askInSheet'
import { Sheet } from '@/ui/sheets/Sheet'
import { Spinner } from '@/ui/motion/Spinner'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { AppColors } from '@/ui/theme/palette'
import { useClasses, useScreen } from '@/ui/theme/theme'
import { VtrPoint } from '@/ui/cards/VtrPoint'
import { useCodes, whyNoCode } from './useCodes'

type Props = Question<boolean> & {
  /** The code of the friend whose link the user has opened. */
  code: string
}

const white = 'text-alwaysLightPrimary'
const line = '#FFFFFF3D'

/**
 * Claims a friend's referral code and shows the reward: `askInSheet(ReferralCodeSheet, { code })`. The answer is true when the
 * user wants to see their own code next.
 */
export function ReferralCodeSheet({ code, answer }: Props) {
  const { bottom } = useSafeAreaInsets()
  const { width } = useScreen()
  const { result, claimAgain } = useClaim(code)
  return (
    <Sheet style={{ padding: 0, paddingBottom: 0 }}>
      <ScrollView style={{ flexShrink: 1 }} contentContainerStyle={{ padding: 16, paddingBottom: 124, gap: 12 }}>
        <Image source={Images.imgReferralDialog} style={[styles.picture, { minHeight: (420 / 358) * width }]} />
        <View style={{ gap: 8 }}>
          <Text
            role="heading"
            type={TextType.DisplaySmall}
            twClassName={`text-center ${white}`}
            label={strings('referral.referral_program')}
          />
          <Text type={TextType.BodySmall} twClassName={`text-center ${white}`} label={strings('beta_version.welcome')} />
        </View>
        <Result code={code} result={result} />
        <DashedDivider color={line} />
        {result?.as === 'done' && (
          <Text
            type={TextType.BodyMedium}
            twClassName={`text-center ${white}`}
            label={strings('beta_version.your_own_referral_code_desc')}
          />
        )}
      </ScrollView>
      <View style={{ padding: 16, paddingBottom: 12 + bottom, gap: 12 }}>
        {result?.as === 'done' ? (
          <>
            <Button tone="quiet" title={strings('beta_version.go_to_your_ref_page')} onPress={() => answer(true)} />
            <Button title={strings('beta_version.discover_now')} onPress={() => answer(false)} />
          </>
        ) : (
          <>
            {claimAgain && <Button tone="quiet" title={strings('offline_mode.try_again')} onPress={claimAgain} />}
            <Button title={strings('referral.close')} onPress={() => answer(false)} />
          </>
        )}
      </View>
    </Sheet>
  )
}

type Claimed = End<PromotionCodeInfo>

/**
 * Claims the code when the sheet opens. `result` is undefined until the claim has ended. `claimAgain` is only set when no answer
 * came. If the user closes the sheet before the end, a toast tells the result.
 */
function useClaim(code: string) {
  const dispatch = useAppDispatch()
  const { claim } = useCodes()
  const { submit } = useSubmit(undefined, { showsRefusal: true })
  const [result, setResult] = useState<Claimed>()
  const send = async () => {
    const end = await claim(code)
    dispatch(getUserReferralInfo()) // Reloads who has invited the user, because the claim changes that.
    if (end?.as === 'done') dispatch(getUserInfo())
    setResult(end)
    return end
  }
  const [tries, setTries] = useState(1)
  const start = useEffectEvent(() =>
    submit(send, {
      done: (info, isSeen) => (isSeen ? undefined : successOf(info)),
      failed: (error) => strings(whyNoCode(error)),
    }),
  )
  useEffect(() => void start(), [tries])
  const isOpen = result?.as === 'failed' && !isRefusal(result.error)
  const claimAgain = () => {
    setResult(undefined)
    setTries(tries + 1)
  }
  return { result, claimAgain: isOpen ? claimAgain : undefined }
}

const successOf = (info?: PromotionCodeInfo) => strings('beta_version.code_success', { name: info?.name ?? '' })

function Result({ code, result }: { code: string; result?: Claimed }) {
  const tw = useClasses()
  if (!result) {
    return (
      <View style={[tw('rounded-xl items-center justify-center'), styles.card, { height: 116 }]}>
        <Spinner icon="IconSpinner" size={48} color={AppColors.white} />
      </View>
    )
  }
  const info = result.as === 'done' ? (result.record ?? {}) : undefined
  const refusal = result.as === 'failed' && strings(whyNoCode(result.error))
  const outcome = refusal || successOf(info)
  return (
    <View style={[tw('rounded-xl overflow-hidden'), styles.card]}>
      <View style={tw('py-4 flex-row')}>
        <Fact title={strings('beta_version.referral_code')}>
          <Text type={TextType.DisplaySmall} numberOfLines={1} adjustsFontSizeToFit twClassName={white} label={code} />
        </Fact>
        {info && (
          <>
            <View style={{ width: 1, backgroundColor: line }} />
            <Fact title={strings('referral.your_reward')}>
              <VtrPoint
                numberOfPoint={info.reward_amount ?? 0}
                pointTextStyle={TextType.DisplaySmall}
                twText={white}
                iconSize={24}
              />
            </Fact>
          </>
        )}
      </View>
      <View role="alert" style={tw(`px-4 py-2 ${info ? 'bg-positivePrimary' : 'bg-negativePrimary'}`)}>
        <Announcement text={outcome} />
        <Text type={TextType.BodySmall} numberOfLines={2} twClassName={`text-center ${white}`} label={outcome} />
      </View>
    </View>
  )
}

function Fact({ title, children }: { title: string; children: ReactNode }) {
  return (
    <View style={{ flex: 1, alignItems: 'center', paddingHorizontal: 8 }}>
      <Text type={TextType.BodyMedium} twClassName={white} label={title} />
      {children}
    </View>
  )
}

const styles = StyleSheet.create({
  card: { backgroundColor: '#FFFFFF1F' },
  // The picture is aligned to the bottom, where its gifts are. Its background colour keeps the white texts readable until it has
  // loaded.
  picture: { position: 'absolute', left: 0, right: 0, bottom: 0, height: '100%', backgroundColor: AppColors.accentPrimary },
})
