import { type ReactNode, useState } from 'react'
import { ScrollView, View } from 'react-native'
import { SafeAreaView } from 'react-native-safe-area-context'
import { useCopy } from '@/data/toast/useCopy'
import { useAppSelector } from '@/data/useAppSelector'
import { strings } from '@/i18n/strings'
import { shareSheet } from '@/platform/share'
import { SpreadRow } from '@/ui/cards/SpreadRow'
import { DashedDivider } from '@/ui/cards/Divider'
import { HeaderView } from '@/ui/pages/HeaderView'
import { Image } from '@/ui/pictures/Image'
import { Images } from '@/ui/pictures/Images'
import { SettingsCard } from '@/ui/cards/SettingsCard'
import { SettingsRow } from '@/ui/cards/SettingsRow'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useClasses } from '@/ui/theme/theme'
import { Touchable } from '@/ui/press/Touchable'
import { accountLog, dateOf, storageLog } from './accountLog'

/** Logs that users can send to support when something is wrong with their accounts. */
export function Debug() {
  const tw = useClasses()
  return (
    <SafeAreaView style={tw('flex-1 bg-page')}>
      <HeaderView title={strings('setting.debug')} />
      <ScrollView contentContainerStyle={tw('p-4 gap-3')}>
        <Log show={strings('account_logs.show_logs')} hide={strings('account_logs.hide_logs')}>
          <Accounts />
        </Log>
        <Log show={strings('account_logs.show_storage')} hide={strings('account_logs.hide_storage')}>
          <Storage />
        </Log>
      </ScrollView>
    </SafeAreaView>
  )
}

function Log({ show, hide, children }: { show: string; hide: string; children: ReactNode }) {
  const tw = useClasses()
  const [isOpen, setIsOpen] = useState(false)
  return (
    <>
      <SettingsCard>
        <SettingsRow
          icon={<Image source={Images.imgLogs} twStyle="w-6 h-6" />}
          title={isOpen ? hide : show}
          isOpen={isOpen}
          onPress={() => setIsOpen(!isOpen)}
        />
      </SettingsCard>
      {isOpen && <View style={tw('p-4 gap-2 rounded-xl bg-card')}>{children}</View>}
    </>
  )
}

function Fact({ label, value }: { label: string; value: string }) {
  const tw = useClasses()
  return (
    <View style={tw('flex-row justify-between gap-3')}>
      <Text label={label} twClassName="text-secondary" />
      <Text label={value} twClassName="shrink text-right" />
    </View>
  )
}

function Accounts() {
  const tw = useClasses()
  const copy = useCopy()
  const engine = useAppSelector((state) => state.engine)
  const wallet = useAppSelector((state) => state.wallet)
  const text = () => accountLog({ engine, wallet })
  return (
    <>
      <SpreadRow>
        <Text type={TextType.HeadingMedium} label={strings('account_logs.account')} />
        <View style={tw('flex-row gap-4')}>
          <Touchable onPress={() => copy(text())}>
            <Text label={strings('account_logs.copy')} twClassName="text-accentPrimary" />
          </Touchable>
          <Touchable onPress={() => void shareSheet.text(text())}>
            <Text label={strings('account_logs.share')} twClassName="text-accentPrimary" />
          </Touchable>
        </View>
      </SpreadRow>
      <Fact label={strings('account_logs.created_on')} value={dateOf(engine.createdAt)} />
      <Fact label={strings('account_logs.latest_updated')} value={dateOf(engine.updatedAt)} />
      <Fact label={strings('account_logs.created_version')} value={String(engine.createdVersion || '-')} />
      <Text type={TextType.HeadingSmall} label={strings('account_logs.wallet_addresses')} />
      {Object.entries(wallet.persistedData).map(([id, account]) => (
        <View key={id} style={tw('gap-1')}>
          <DashedDivider />
          <Text label={account.address} />
          <Fact label={strings('account_logs.created_on')} value={dateOf(account.createdAt)} />
          <Fact
            label={strings('account_logs.wallet_type')}
            value={strings(account.isImported ? 'account_logs.imported' : 'account_logs.created_by_system')}
          />
          <Fact
            label={strings('account_logs.backed_up')}
            value={strings(account.isBackUp ? 'account_logs.yes' : 'account_logs.no')}
          />
          {account.removedAt ? <Text label={strings('account_logs.removed_on', { date: dateOf(account.removedAt) })} /> : null}
        </View>
      ))}
    </>
  )
}

function Storage() {
  const state = useAppSelector((whole) => whole)
  return storageLog(state).map((fact) => <Fact key={fact.label} {...fact} />)
}
