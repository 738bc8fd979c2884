import type { ReactNode } from 'react'
import { View } from 'react-native'
import { SafeAreaView } from 'react-native-safe-area-context'
import { HeaderView } from './HeaderView'
import { useClasses } from '@/ui/theme/theme'

type Props = {
  title: string
  /** At most two icons, to the right of the title. */
  corner?: ReactNode
  /** Shown below the title, such as a search bar. */
  tools?: ReactNode
  children: ReactNode
}

/** A page whose content scrolls under its title. */
export function TitledPage({ title, corner, tools, children }: Props) {
  const tw = useClasses()
  return (
    <SafeAreaView edges={['top']} style={tw('flex-1 bg-card')}>
      <View style={tw('border-b border-line')}>
        <HeaderView title={title}>{corner}</HeaderView>
        {tools}
      </View>
      <View style={tw('flex-1 bg-page')}>{children}</View>
    </SafeAreaView>
  )
}
