import { View } from 'react-native'
import Animated from 'react-native-reanimated'
import { strings } from '@/i18n/strings'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useClasses, useScreen } from '@/ui/theme/theme'
import { Touchable } from '@/ui/press/Touchable'
import { TABS_HEIGHT } from './geometry'

/** The pages of the wallet, below its header. */
const walletPages = ['tokens', 'nfts', 'history'] as const
export type WalletPage = (typeof walletPages)[number]

/** The titles of the pages. A bar moves under the chosen one. */
export function PageTitles({ page, onSelect }: { page: WalletPage; onSelect: (page: WalletPage) => void }) {
  const tw = useClasses()
  const third = useScreen().width / 3
  const left = (walletPages.indexOf(page) + 1 / 3) * third
  return (
    <View role="tablist" style={[tw('flex-row items-end border-b bg-page border-line'), { height: TABS_HEIGHT }]}>
      {walletPages.map((name) => (
        <Touchable
          key={name}
          role="tab"
          aria-selected={name === page}
          onPress={() => onSelect(name)}
          style={tw('flex-1 h-10 items-center justify-center')}
        >
          <Text
            type={TextType.BodyMedium}
            label={strings(`wallet.${name}`)}
            numberOfLines={1}
            twClassName={name === page ? '' : 'text-secondary'}
          />
        </Touchable>
      ))}
      <Animated.View
        pointerEvents="none"
        style={[
          tw('absolute left-0 bottom-0 h-1 rounded-t bg-inverse'),
          { width: third / 3, transform: [{ translateX: left }] },
          { transitionProperty: 'transform', transitionDuration: 300, transitionTimingFunction: 'ease-in-out' },
        ]}
      />
    </View>
  )
}
