import { useRoute } from '@react-navigation/native'
import { delay } from 'es-toolkit'
import { useEffect, useEffectEvent, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import type { RouteParams } from '@/config/routes'
import { useAppDispatch } from '@/data/useAppSelector'
import { ConfirmEmailResponseType } from '@/data/user/records'
import { confirmEmail } from '@/data/user/requests'
import { strings } from '@/i18n/strings'
import { endOf } from '@/store/runner'
import { Icon } from '@/ui/icons/Icon'
import { IconButton } from '@/ui/press/IconButton'
import { Image } from '@/ui/pictures/Image'
import { useGoBack } from '@/ui/ownPage'
import { PageNotice } from '@/ui/pages/PageNotice'
import { IconImages } from '@/ui/pictures/IconImages'
import { Images } from '@/ui/pictures/Images'
import { Spinner } from '@/ui/motion/Spinner'
import { useClasses } from '@/ui/theme/theme'

/** The spinner shows for at least this long, also when the answer comes at once. */
const SHORTEST_MS = 1000

const { USED_CODE, NOT_EXIST, NOT_FOUND } = ConfirmEmailResponseType
type Result = keyof typeof results
const results = {
  confirmed: { picture: 'EmailConfirmedSuccessfully', title: 'email.confirmed', text: 'email.confirmed_congratulation' },
  [USED_CODE]: { picture: 'EmailConfirmationCodeIncorrect', title: 'email.code_used', text: 'email.code_used_message' },
  [NOT_EXIST]: {
    picture: 'EmailConfirmationCodeIncorrect',
    title: 'email.code_not_exists',
    text: 'email.code_not_exists_message',
  },
  failed: { picture: undefined, title: 'email.external_error', text: undefined },
} as const

/** Opened by the link in a confirmation mail. The code names the email address, so the user need not be signed in. */
export function ConfirmEmail() {
  const link = useRoute().params as RouteParams['CONFIRM_EMAIL']
  const tw = useClasses()
  const goBack = useGoBack()
  const result = useConfirmation(link)
  const backdrop = <Image source={Images.imgBGFull} style={StyleSheet.absoluteFill} />
  if (!result)
    return <PageNotice backdrop={backdrop} picture={<Spinner size={48} />} title={strings('email.waiting_for_confirmation')} />

  const { picture, title, text } = results[result]
  return (
    <PageNotice
      backdrop={backdrop}
      header={
        <View style={tw('h-11 px-4 flex-row items-center')}>
          <IconButton icon="IconXMark" label={strings('browser.close')} onPress={goBack} />
        </View>
      }
      picture={picture ? <Image source={IconImages[picture]} twStyle="w-24 h-24" /> : <Icon name="IconWarningMark" size={75} />}
      title={strings(title)}
      text={text && strings(text)}
      action={{ title: strings('general.back_to_home'), onPress: goBack }}
    />
  )
}

/** The result, undefined until it is known. Each press on the link passes a new object, so the code is checked again. */
function useConfirmation(link: RouteParams['CONFIRM_EMAIL']) {
  const dispatch = useAppDispatch()
  const [last, setLast] = useState<{ link: typeof link; result: Result }>()
  const confirm = useEffectEvent(async (code?: string): Promise<Result> => {
    if (!code) return NOT_EXIST
    const end = await endOf(dispatch(confirmEmail({ code })))
    if (end?.as === 'done') return 'confirmed'
    const refusal = end?.error
    if (refusal === USED_CODE) return USED_CODE
    return refusal === NOT_EXIST || refusal === NOT_FOUND ? NOT_EXIST : 'failed'
  })
  useEffect(() => {
    void Promise.all([confirm(link?.code), delay(SHORTEST_MS)]).then(([result]) => setLast({ link, result }))
  }, [link])
  return last?.link === link ? last?.result : undefined
}
