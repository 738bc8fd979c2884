import { StyleSheet, View } from 'react-native'
import { isBusySelector } from '@/data/ui/slice'
import { useAppSelector } from '@/data/useAppSelector'
import { Icon } from '@/ui/icons/Icon'
import { Spinner } from '@/ui/Spinner'
import { Text } from '@/ui/Text'
import { useClasses } from '@/ui/theme/theme'
import { useBack } from '@/ui/useBackHandler'

/** Covers everything while the app does something that must not be disturbed. */
export function LoadingFrame() {
  const isBusy = useAppSelector(isBusySelector)
  const text = useAppSelector(({ ui }) => ui.loadingText)
  useBack(() => {}, isBusy)
  return isBusy ? <Cover text={text} /> : null
}

export function Cover({ text }: { text: string }) {
  const tw = useClasses()
  return (
    <View style={[StyleSheet.absoluteFill, tw('items-center justify-center bg-black/[0.5]')]}>
      <View
        style={[
          tw('items-center justify-center rounded-xl p-2 bg-bgPrimary dark:bg-bgDarkPrimary'),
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
        {text ? <Text label={text} twClassName="mt-4 text-center text-contentSecondary dark:text-contentDarkSecondary" /> : null}
      </View>
    </View>
  )
}
