import { View } from 'react-native'
import { OnchainAlertType, type SuggestedAlert } from '@/data/alerts/records'
import { getMonitorTokens } from '@/data/tokens/requests'
import { getSuggestedAlerts } from '@/data/alerts/requests'
import { strings } from '@/i18n/strings'
import { countAddresses } from '@/screens/labels/countAddresses'
import { useAnswer } from '@/store/useRequest'
import { Chip } from '@/ui/cards/Chip'
import { IconButton } from '@/ui/press/IconButton'
import { Icon } from '@/ui/icons/Icon'
import { Spinner } from '@/ui/motion/Spinner'
import { askInSheet } from '@/ui/sheets/askInSheet'
import { removeColorIconPrefix } from '@/ui/cards/TagContainer'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useClasses } from '@/ui/theme/theme'
import { Touchable } from '@/ui/press/Touchable'
import { AlertSheet } from './AlertSheet'
import type { NewAlert } from './subject'
import { TargetPicture } from './TargetPicture'

const { ALERT_TOKEN, ALERT_WALLET, ALERT_ENTITY } = OnchainAlertType

/** Targets that the service suggests to watch, two in a row. Renders nothing without suggestions. */
export function SuggestionToFollow({ isForTokens }: { isForTokens?: boolean }) {
  const tw = useClasses()
  const target_type = isForTokens ? OnchainAlertType.ALERT_TOKEN : undefined
  const { record: suggestions, loading, ask } = useAnswer(getSuggestedAlerts, { target_type })
  if (!suggestions?.length) return null
  const [title, description] = isForTokens
    ? (['token_monitor.suggestions.title', 'token_monitor.suggestions.description'] as const)
    : (['home.signals.select_token_title', 'home.signals.select_token_desc'] as const)
  return (
    <View style={tw('gap-3')}>
      <View style={tw('flex-row items-center gap-3')}>
        <View style={tw('flex-1')}>
          <Text role="heading" type={TextType.HeadingMedium} label={strings(title)} />
          <Text type={TextType.BodySmall} label={strings(description)} twClassName="text-secondary" />
        </View>
        {loading ? (
          <Spinner />
        ) : (
          <IconButton icon="IconFillArrowRotateLeft" label={strings('offline_mode.try_again')} onPress={ask} />
        )}
      </View>
      <View style={tw('flex-row flex-wrap gap-3')}>
        {suggestions.map((suggestion) => (
          <Suggestion key={`${suggestion.alert_target_type}_${suggestion.alert_target}`} suggestion={suggestion} />
        ))}
        {suggestions.length % 2 > 0 && <View style={tile} />}
      </View>
    </View>
  )
}

/** The suggestions in a card. Without suggestions there is no empty card either. */
export function SuggestionsCard() {
  const tw = useClasses()
  const { record } = useAnswer(getSuggestedAlerts, {})
  return (
    Boolean(record?.length) && (
      <View style={tw('mx-4 p-4 rounded-xl bg-card')}>
        <SuggestionToFollow />
      </View>
    )
  )
}

const tile = { flexGrow: 1, flexBasis: '40%' } as const

function Suggestion({ suggestion }: { suggestion: SuggestedAlert }) {
  const tw = useClasses()
  const { record: tokens } = useAnswer(getMonitorTokens)
  const { alert_target_type: alert_type, alert_target: target, alert_target_name: name } = suggestion
  const { alert_target_logo_url: logo_url, alert_target_icon: icon, count_address: addressCount } = suggestion
  const isEntity = alert_type === ALERT_ENTITY

  const subjectOf = (): NewAlert => {
    if (alert_type === ALERT_TOKEN) return { type: ALERT_TOKEN, target: tokens?.find(({ symbol }) => symbol === target) }
    const face = { name, logo_url, icon }
    return isEntity
      ? { type: ALERT_ENTITY, target: { ...face, entity_id: target, addressCount } }
      : { type: ALERT_WALLET, target: { ...face, address: target } }
  }
  const mark = alert_type !== ALERT_TOKEN && (
    <Icon name={isEntity ? 'IconFillFolder' : 'IconFillTag'} size={12} color={removeColorIconPrefix(icon) || '#000000'} />
  )
  return (
    <Touchable
      onPress={() => void askInSheet(AlertSheet, subjectOf())}
      style={[tw('p-3 rounded-xl bg-quiet'), tile, { height: 120 }]}
    >
      <View style={tw('flex-row justify-between')}>
        <TargetPicture target={{ ...suggestion, alert_type }} size={32} />
        <View style={tw('w-8 h-8 rounded-full items-center justify-center bg-accentSoft')}>
          <Icon name="IconFillBellPlusMark" size={16} color="#3D6DFC" />
        </View>
      </View>
      <Text type={TextType.BodyMediumSemiBold} label={name} numberOfLines={1} twClassName="mt-2 mb-1" />
      {(!isEntity || addressCount > 0) && (
        <Chip
          label={isEntity ? countAddresses(addressCount) : target}
          before={mark}
          style={{ alignSelf: 'flex-start', maxWidth: '100%' }}
        />
      )}
    </Touchable>
  )
}
