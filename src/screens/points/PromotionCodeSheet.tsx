import { useState } from 'react'
import { View } from 'react-native'
import { getPointTransaction, getUserInfo } from '@/data/user/requests'
import { useAppDispatch } from '@/data/useAppSelector'
import { strings } from '@/i18n/strings'
import { useSubmit } from '@/screens/useSubmit'
import { endOf } from '@/store/runner'
import { Button } from '@/ui/press/Button'
import { Image } from '@/ui/pictures/Image'
import { Images } from '@/ui/pictures/Images'
import type { Question } from '@/ui/sheets/askInSheet'
import { Sheet } from '@/ui/sheets/Sheet'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useClasses } from '@/ui/theme/theme'
import { VtrPoint } from '@/ui/cards/VtrPoint'
import { CodeForm } from './CodeForm'
import { useCodes, whyNoCode } from './useCodes'

type Found = { code: string; reward: number }

/** Asks for a promotion code, shows how many points it is worth, and claims them: `askInSheet(PromotionCodeSheet)`. */
export function PromotionCodeSheet({ answer }: Question<void>) {
  const { lookUp } = useCodes()
  const [found, setFound] = useState<Found>()
  return (
    <Sheet title={strings('claim_reward.claim_credit')} style={{ alignItems: 'center', paddingTop: 24 }}>
      <Image source={found ? Images.imgRewardGift : Images.imgVtrCoupon} twStyle="w-16 h-16" />
      {found ? (
        <Reward {...found} onClaimed={() => answer()} />
      ) : (
        <>
          <Text type={TextType.BodyMedium} twClassName="mt-3 mb-6 text-center" label={strings('claim_reward.claim_code_desc')} />
          <CodeForm
            title={strings('claim_reward.submit')}
            ask={lookUp}
            messages={{ failed: undefined }}
            onAccepted={({ reward_amount: reward = 0 }, code) => setFound({ code, reward })}
          />
        </>
      )}
    </Sheet>
  )
}

function Reward({ code, reward, onClaimed }: Found & { onClaimed: () => void }) {
  const tw = useClasses()
  const dispatch = useAppDispatch()
  const { claim } = useCodes()
  const { submit, isSubmitting } = useSubmit()
  const send = async () => {
    const end = await claim(code)
    // Reloads the points after a failure too, because the claim may have succeeded although its answer got lost.
    dispatch(getPointTransaction())
    const profile = endOf(dispatch(getUserInfo()))
    // Waits, so that the page behind the sheet already shows the new balance when the sheet closes.
    if (end?.as === 'done') await profile
    return end
  }
  const claimIt = async () => {
    const claimed = await submit(send, {
      done: (_, isSeen) => (isSeen ? undefined : strings('claim_reward.congratulation')),
      failed: (error) => strings(whyNoCode(error)),
    })
    if (claimed) onClaimed()
  }
  return (
    <>
      <Text type={TextType.DisplaySmall} twClassName="mt-3 text-center" label={strings('claim_reward.congratulation')} />
      <Text type={TextType.BodyMedium} twClassName="mt-1 mb-4 text-center" label={strings('claim_reward.thank_you', { code })} />
      <View style={tw('px-6 py-2 mb-6 rounded-full bg-quiet')}>
        <VtrPoint numberOfPoint={reward} pointTextStyle={TextType.DisplayMedium} iconSize={32} />
      </View>
      <Button title={strings('claim_reward.claim')} isLoading={isSubmitting} onPress={() => void claimIt()} />
    </>
  )
}
