import { View } from 'react-native'
import { OnchainAlertType } from '@/config/domain'
import type { SuggestedAlert } from '@/data/alerts/records'
import { getMonitorTokens } from '@/data/tokens/requests'
import { getSuggestedAlerts } from '@/data/alerts/requests'
import { strings } from '@/i18n/strings'
import { useAnswer } from '@/store/useRequest'
import { AddressAvatar } from '@/ui/AddressAvatar'
import { Chip } from '@/ui/Chip'
import { GlobalTokenImage } from '@/ui/GlobalTokenImage'
import { IconButton } from '@/ui/IconButton'
import { Icon } from '@/ui/icons/Icon'
import { Spinner } from '@/ui/Spinner'
import { askInSheet } from '@/ui/sheets/askInSheet'
import { Text } from '@/ui/Text'
import { TextType } from '@/ui/TextType'
import { useClasses } from '@/ui/theme/theme'
import { Touchable } from '@/ui/Touchable'
import { AlertSheet } from './AlertSheet'

/** Targets that the service finds worth watching, two in a row. Nothing while there are none. */
export function SuggestionToFollow({ isForTokens }: { isForTokens?: boolean }) {
  const tw = useClasses()
  const target_type = isForTokens ? OnchainAlertType.ALERT_TOKEN : undefined
  const { record: suggestions, loading, ask } = useAnswer(getSuggestedAlerts, { target_type })
  if (!suggestions?.length) return null
  const [title, description] = isForTokens
    ? (['token_monitor.suggestions.title', 'token_monitor.suggestions.description'] as const)
    : (['home.signals.select_token_title', 'home.signals.select_token_desc'] as const)
  return (
    <View style={{ gap: 12 }}>
      <View style={[tw('flex-row items-center'), { gap: 12 }]}>
        <View style={{ flex: 1 }}>
          <Text role="heading" type={TextType.HeadingMedium} label={strings(title)} />
          <Text
            type={TextType.BodySmall}
            label={strings(description)}
            twClassName="text-contentSecondary dark:text-contentDarkSecondary"
          />
        </View>
        {loading ? (
          <Spinner />
        ) : (
          <IconButton icon="IconFillArrowRotateLeft" label={strings('offline_mode.try_again')} onPress={ask} />
        )}
      </View>
      <View style={{ flexDirection: 'row', flexWrap: 'wrap', gap: 12 }}>
        {suggestions.map((suggestion) => (
          <Suggestion key={`${suggestion.alert_target_type}_${suggestion.alert_target}`} suggestion={suggestion} />
        ))}
        {suggestions.length % 2 > 0 && <View style={tile} />}
      </View>
    </View>
  )
}

/** The same in a card of its own, among others. */
export function SuggestionsCard() {
  const tw = useClasses()
  const { record } = useAnswer(getSuggestedAlerts, {})
  return (
    Boolean(record?.length) && (
      <View style={tw('mx-4 p-4 rounded-xl bg-bgPrimary dark:bg-bgDarkPrimary')}>
        <SuggestionToFollow />
      </View>
    )
  )
}

const tile = { flexGrow: 1, flexBasis: '40%' } as const
const colourOf = (icon: string) => icon.replace('color_', '') || '#000000'

function Suggestion({ suggestion }: { suggestion: SuggestedAlert }) {
  const tw = useClasses()
  const { record: tokens } = useAnswer(getMonitorTokens)
  const { alert_target_type: type, alert_target: target, alert_target_name: name } = suggestion
  const { alert_target_logo_url: logo_url, alert_target_icon: icon, count_address } = suggestion
  const colour = colourOf(icon)

  const looks = {
    [OnchainAlertType.ALERT_TOKEN]: {
      picture: <GlobalTokenImage uri={logo_url} size={32} />,
      fact: <Chip label={target} style={fact} />,
      subject: () => ({ type: OnchainAlertType.ALERT_TOKEN, target: tokens?.find(({ symbol }) => symbol === target) }),
    },
    [OnchainAlertType.ALERT_WALLET]: {
      picture: <AddressAvatar uri={logo_url} size={32} />,
      fact: <Chip label={target} before={<Icon name="IconFillTag" size={12} color={colour} />} style={fact} />,
      subject: () => ({ type: OnchainAlertType.ALERT_WALLET, target: { address: target, name, logo_url, icon } }),
    },
    [OnchainAlertType.ALERT_ENTITY]: {
      picture: logo_url ? <AddressAvatar uri={logo_url} size={32} /> : <Icon name="IconFillFolder" size={32} color={colour} />,
      fact: count_address > 0 && (
        <Chip
          label={strings(count_address === 1 ? 'notification.one_address' : 'notification.many_addresses', {
            number: count_address,
          })}
          before={<Icon name="IconFillFolder" size={12} color={colour} />}
          style={fact}
        />
      ),
      subject: () => ({
        type: OnchainAlertType.ALERT_ENTITY,
        target: { entity_id: target, addressCount: count_address, logo_url, icon, name },
      }),
    },
  }
  const look = looks[type as keyof typeof looks]
  return (
    <Touchable
      onPress={() => void askInSheet(AlertSheet, look.subject())}
      style={[tw('p-3 rounded-xl bg-bgSecondary dark:bg-bgDarkSecondary'), tile, { height: 120 }]}
    >
      <View style={tw('flex-row justify-between')}>
        {look.picture}
        <View style={tw('w-8 h-8 rounded-full items-center justify-center bg-accentSecondary dark:bg-accentDarkSecondary')}>
          <Icon name="IconFillBellPlusMark" size={16} color="#3D6DFC" />
        </View>
      </View>
      <Text type={TextType.BodyMediumSemiBold} label={name} numberOfLines={1} twClassName="mt-2 mb-1" />
      {look.fact}
    </Touchable>
  )
}
const fact = { alignSelf: 'flex-start', maxWidth: '100%' } as const
