import type { ReactNode } from 'react'
import { KeyboardAvoidingView, ScrollView, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { Button } from '@/ui/press/Button'
import { HeaderView } from './HeaderView'
import { useClasses } from '@/ui/theme/theme'

type Props = {
  title: string
  /** The title of the button, which stays above the keyboard. */
  action: string
  onAction: () => void
  isBusy?: boolean
  children: ReactNode
}

/** A page with a form and a button to continue. */
export function FormPage({ title, action, onAction, isBusy, children }: Props) {
  const tw = useClasses()
  const { top, bottom } = useSafeAreaInsets()
  return (
    <View style={[tw('flex-1 bg-card'), { paddingTop: top }]}>
      <HeaderView title={title} />
      {/* Lets the keyboard cover the safe area below the button. */}
      <KeyboardAvoidingView behavior="padding" keyboardVerticalOffset={-bottom} style={tw('flex-1')}>
        <ScrollView
          keyboardShouldPersistTaps="handled"
          style={tw('flex-1 bg-page')}
          contentContainerStyle={tw('px-4 py-3 gap-3')}
        >
          {children}
        </ScrollView>
        <View style={[tw('px-4 pt-3 border-t border-line'), { paddingBottom: 12 + bottom }]}>
          <Button title={action} isLoading={isBusy} onPress={onAction} />
        </View>
      </KeyboardAvoidingView>
    </View>
  )
}
