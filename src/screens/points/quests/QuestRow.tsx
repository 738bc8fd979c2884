import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { QuestType, QuestUserStatus, type UserQuest } from '@/data/user/records'
import { claimQuest, markOpenLink } from '@/data/user/requests'
import { useAppDispatch } from '@/data/useAppSelector'
import { strings } from '@/i18n/strings'
import { links } from '@/platform/links'
import { openLink } from '@/screens/openLink'
import { useSubmit } from '@/screens/useSubmit'
import { Button } from '@/ui/press/Button'
import { Icon } from '@/ui/icons/Icon'
import { Image } from '@/ui/pictures/Image'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useAppColor, useClasses } from '@/ui/theme/theme'
import { Touchable } from '@/ui/press/Touchable'
import { VtrPoint } from '@/ui/cards/VtrPoint'
import { questIcon } from './questIcons'
import { useBackupReport } from './useBackupReport'

type Props = { quest: UserQuest }

/** A quest, its reward, and the button for its next step. */
export function QuestRow({ quest }: Props) {
  const tw = useClasses()
  return (
    // With large text, the reward and the button wrap below the title.
    <View style={tw('py-1 flex-row flex-wrap items-center justify-end gap-2 min-h-13')}>
      <View style={[tw('flex-1 flex-row items-center gap-2'), { minWidth: '55%' }]}>
        <QuestIcon icon={quest.icon} />
        <Text type={TextType.BodyMedium} label={quest.title} numberOfLines={3} twClassName="flex-1" />
      </View>
      <View style={tw('flex-row items-center gap-2')}>
        <VtrPoint numberOfPoint={quest.reward_point} pointTextStyle={TextType.BodyMediumBold} />
        <NextStep quest={quest} />
      </View>
    </View>
  )
}

function QuestIcon({ icon }: { icon: string }) {
  const { iconPrimary } = useAppColor()
  const name = questIcon(icon)
  if (name) return <Icon name={name} color={iconPrimary} />
  const coin = <Icon name="IconFullColorVTRPoint" size={24} />
  return <Image isTrusted isSmallImage uri={icon} placeholder={coin} twStyle="w-6 h-6 rounded-xl" />
}

function NextStep({ quest }: Props) {
  const { CLAIMED, REACHED, EXPIRED } = QuestUserStatus
  if (quest.status === CLAIMED) return <Done />
  if (quest.status === REACHED) return <ClaimButton quest={quest} />
  if (quest.status === EXPIRED) return <Button size="row" tone="quiet" title={strings('point.go')} disabled />
  return quest.quest_type === QuestType.ACHIEVEMENT_TASKS ? <Progress quest={quest} /> : <GoButton quest={quest} />
}

function Done() {
  const tw = useClasses()
  return (
    <View role="img" aria-label={strings('point.success')} style={tw('min-w-[3.5rem] items-center')}>
      <Icon name="IconFillCheckmark" size={20} color={tw('text-positivePrimary').color} />
    </View>
  )
}

function ClaimButton({ quest }: Props) {
  const { submit, isSubmitting } = useSubmit()
  const claim = () => submit(claimQuest({ taskId: quest.user_quest_id }), { failed: () => strings('general.some_things_wrong') })
  return <Button size="row" title={strings('point.claim')} isLoading={isSubmitting} onPress={() => void claim()} />
}

/** Returns a function that opens the page for the quest. A page outside the app completes the quest as soon as it has opened. */
function useStart({ deep_link, external_link }: UserQuest) {
  const dispatch = useAppDispatch()
  return async (instead?: typeof openLink) => {
    if (!external_link) return openLink(deep_link)
    if (await links.tryOpen(external_link)) dispatch(markOpenLink({ link: external_link }))
    else await instead?.(external_link)
  }
}

function GoButton({ quest }: Props) {
  const start = useStart(quest)
  const isReporting = useBackupReport(quest)
  return (
    <Button
      size="row"
      tone="quiet"
      title={strings('point.go')}
      disabled={!quest.deep_link}
      isLoading={isReporting}
      onPress={() => void start(openLink)}
    />
  )
}

/** The progress of an achievement. */
function Progress({ quest }: Props) {
  const tw = useClasses()
  const start = useStart(quest)
  const { current_number: current = 0, required_num: required = 0 } = quest
  const share = required ? Math.min(1, current / required) : 0
  return (
    <Touchable onPress={() => void start()} style={quest.deep_link ? undefined : { opacity: 0.3 }}>
      <Cell>
        <View style={StyleSheet.absoluteFill}>
          <View style={[tw('h-full bg-accentPrimary'), { width: `${100 * share}%`, opacity: 0.3 }]} />
        </View>
        <Text type={TextType.BodyMediumSemiBold} label={`${current}/${required}`} />
      </Cell>
    </Touchable>
  )
}

function Cell({ children }: { children: ReactNode }) {
  const tw = useClasses()
  return (
    <View style={tw('h-8 min-w-[3.5rem] px-1.5 items-center justify-center rounded-lg overflow-hidden bg-quiet')}>
      {children}
    </View>
  )
}
