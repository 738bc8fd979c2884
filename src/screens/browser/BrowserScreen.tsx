import { type RouteProp, useRoute } from '@react-navigation/native'
import { useEffect, useRef, useState } from 'react'
import { Keyboard, KeyboardAvoidingView, Platform, View } from 'react-native'
import { SafeAreaView } from 'react-native-safe-area-context'
import { PLATFORM_URL } from '@/config/hosts'
import type { RouteParams } from '@/config/routes'
import { strings } from '@/i18n/strings'
import { isValidHttpUrl } from '@/lib/texts'
import type { BrowserControls } from '@/platform/browserView.types'
import { IconButton } from '@/ui/press/IconButton'
import { useGoBack } from '@/ui/ownPage'
import { Spinner } from '@/ui/motion/Spinner'
import { AppColors } from '@/ui/theme/palette'
import { useAppColor, useClasses } from '@/ui/theme/theme'
import { useBackHandler } from '@/ui/useBackHandler'
import { AddressBar } from './AddressBar'
import { Site } from './Site'

/** A browser for web pages. No wallet is injected into them: dapps connect by WalletConnect links. */
export function BrowserScreen() {
  const tw = useClasses()
  const { iconPrimary } = useAppColor()
  const requested = useRoute<RouteProp<RouteParams, 'BROWSER'>>().params?.url
  const [first] = useState(isValidHttpUrl(requested ?? '') ? requested : PLATFORM_URL)
  const [url, setUrl] = useState(first)
  const [history, setHistory] = useState({ canGoBack: false, canGoForward: false })
  const [progress, setProgress] = useState(0)
  const [isFirstLoad, setIsFirstLoad] = useState(true)
  const [typed, setTyped] = useState<string>()
  const controls = useRef<BrowserControls>(null)

  // Hides the progress bar a moment after it is full.
  useEffect(() => {
    if (progress < 1) return
    const emptying = setTimeout(() => setProgress(0), 500)
    return () => clearTimeout(emptying)
  }, [progress])

  const leave = useGoBack()
  useBackHandler(() => (history.canGoBack ? controls.current?.goBack() : leave()))

  const colorOf = (isPossible: boolean) => (isPossible ? iconPrimary : AppColors.contentSecondary)
  return (
    <SafeAreaView style={tw('flex-1 bg-card')}>
      <AddressBar
        url={url}
        typed={typed}
        setTyped={setTyped}
        onSubmit={(address) => controls.current?.open(address)}
        progress={progress}
      />
      {/* Keeps the page's input fields above the keyboard. On iOS the web view does that itself. */}
      <KeyboardAvoidingView behavior="padding" enabled={Platform.OS === 'android' && typed === undefined} style={tw('flex-1')}>
        <Site
          ref={controls}
          label={url}
          url={first}
          onMove={({ url, ...moves }) => {
            setUrl(url)
            setHistory(moves)
          }}
          onProgress={(reached) => {
            setProgress(reached)
            if (reached === 1) setIsFirstLoad(false)
          }}
          onScroll={() => Keyboard.dismiss()}
          style={{ flex: 1 }}
        />
        {isFirstLoad && (
          <View
            style={[
              tw('absolute w-12 h-12 items-center justify-center rounded-full border bg-card'),
              tw('border-line'),
              { right: 16, bottom: 16 },
            ]}
          >
            <Spinner icon="IconDappSpinner" />
          </View>
        )}
      </KeyboardAvoidingView>
      <View style={[tw('h-12 flex-row items-center'), { justifyContent: 'space-around' }]}>
        <IconButton
          icon="IconArrowToLeft"
          label={strings('spoken.back')}
          color={colorOf(history.canGoBack)}
          onPress={() => controls.current?.goBack()}
        />
        <IconButton
          icon="IconArrowToRight"
          label={strings('spoken.forward')}
          color={colorOf(history.canGoForward)}
          onPress={() => controls.current?.goForward()}
        />
        <IconButton icon="IconFillArrowRotateLeft" label={strings('spoken.reload')} onPress={() => controls.current?.reload()} />
      </View>
    </SafeAreaView>
  )
}
