import { useEffect } from 'react'
import { StyleSheet, View } from 'react-native'
import { useAppSelector } from '@/data/useAppSelector'
import { modality } from '@/platform/modality'
import { Icon } from '@/ui/icons/Icon'
import { Spinner } from '@/ui/Spinner'
import { Text } from '@/ui/Text'
import { useClasses } from '@/ui/theme/theme'

/** Covers everything while the app does something that must not be disturbed. */
export function LoadingFrame() {
  const { isShowLoading, isInitializing, loadingText } = useAppSelector(({ ui }) => ui)
  // The making of the first wallet has a card of its own.
  return isShowLoading && !isInitializing ? <Cover text={loadingText} /> : null
}

export function Cover({ text }: { text: string }) {
  const tw = useClasses()
  useEffect(() => modality.watchBack(() => {}), [])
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
