import { useEffect, useEffectEvent } from 'react'
import { StyleSheet, View } from 'react-native'
import { ToastTypes } from '@/config/toastTypes'
import { showToastMessage } from '@/data/toast/slice'
import { hideLoading, isBusySelector } from '@/data/ui/slice'
import { useAppDispatch, useAppSelector } from '@/data/useAppSelector'
import { strings } from '@/i18n/strings'
import { Icon } from '@/ui/icons/Icon'
import { Spinner } from '@/ui/motion/Spinner'
import { Text } from '@/ui/text/Text'
import { useClasses } from '@/ui/theme/theme'
import { useBack } from '@/ui/useBackHandler'

const LONGEST_MS = 10_000

/** Covers the whole app while it does something that the user must not disturb. */
export function LoadingFrame() {
  const dispatch = useAppDispatch()
  const isBusy = useAppSelector(isBusySelector)
  const text = useAppSelector(({ ui }) => ui.loadingText)
  useBack(() => {}, isBusy)
  const onTimeout = () => {
    dispatch(hideLoading())
    const message = strings('dialogUpdateApp.this_might_take_several_minutes')
    dispatch(showToastMessage({ type: ToastTypes.NEUTRAL, message }))
  }
  return isBusy ? <Cover text={text} onTimeout={onTimeout} /> : null
}

/**
 * Calls `onTimeout` after 10 s, to uncover the app. The work goes on in the background, and the code that started it tells the
 * user how it ended.
 */
export function Cover({ text, onTimeout }: { text: string; onTimeout: () => void }) {
  const tw = useClasses()
  const end = useEffectEvent(onTimeout)
  useEffect(() => {
    const timer = setTimeout(() => end(), LONGEST_MS)
    return () => clearTimeout(timer)
  }, [])
  return (
    <View style={[StyleSheet.absoluteFill, tw('items-center justify-center bg-black/[0.5]')]}>
      <View
        style={[
          tw('items-center justify-center rounded-xl p-2 bg-card'),
          text ? { width: 142, height: 148 } : { width: 112, height: 112 },
        ]}
      >
        <View style={tw('items-center justify-center')}>
          <Spinner size={50} />
          <View style={StyleSheet.absoluteFill}>
            <View style={tw('flex-1 items-center justify-center')}>
              <Icon name="IconVTRLogo" size={25} />
            </View>
          </View>
        </View>
        {text ? <Text label={text} twClassName="mt-4 text-center text-secondary" /> : null}
      </View>
    </View>
  )
}
