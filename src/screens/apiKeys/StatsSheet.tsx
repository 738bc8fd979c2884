import type { ReactElement } from 'react'
import { View } from 'react-native'
import type { ApiKey, ApiRequestLog, IntegrationGeneralInfo } from '@/data/integration/records'
import { getGeneralStats, getKeyStats } from '@/data/integration/requests'
import { formatNumberWithCommas } from '@/i18n/numbers'
import { strings } from '@/i18n/strings'
import type { Control } from '@/screens/filter/FilterSheet'
import { type useRequest, useAnswer } from '@/store/useRequest'
import { PagedList } from '@/ui/lists/PagedList'
import { Sheet } from '@/ui/sheets/Sheet'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useClasses, useScreen } from '@/ui/theme/theme'
import { Fact, timeOf } from './Fact'
import { Usage } from './Usage'

type Props = Control & {
  info: IntegrationGeneralInfo
  /** Without a key, the sheet shows the statistics of all keys. */
  apiKey?: ApiKey
}

/** The API calls made with one key, or with all of them. */
export const StatsSheet = ({ info, apiKey, ...control }: Props) => (
  <Sheet
    title={strings(apiKey ? 'api_integration.stats' : 'api_integration.total_stats')}
    style={{ padding: 0, paddingBottom: 0 }}
    {...control}
  >
    {apiKey ? <KeyStats apiKey={apiKey} /> : <TotalStats info={info} />}
  </Sheet>
)

function TotalStats({ info }: Pick<Props, 'info'>) {
  const request = useAnswer(getGeneralStats)
  return <Calls logs={request.record} request={request} usage={<Usage info={info} />} />
}

function KeyStats({ apiKey: { key_id } }: { apiKey: ApiKey }) {
  const request = useAnswer(getKeyStats, { key_id })
  const { record } = request
  const usage = record && (
    <>
      <Text role="heading" type={TextType.BodyMediumBold} label={strings('api_integration.usage_report')} />
      <Fact label={strings('api_integration.key_label')} value={record.key_name} />
      <Fact
        label={strings('api_integration.total_monthly_api_call')}
        value={formatNumberWithCommas(record.current_usage_count)}
      />
      <Fact label={strings('api_integration.last_used')} value={record.last_usage_time ? timeOf(record.last_usage_time) : '--'} />
    </>
  )
  return <Calls logs={record?.latest_logs} request={request} usage={usage} />
}

type CallsProps = { logs?: ApiRequestLog[]; request: ReturnType<typeof useRequest>; usage?: ReactElement }

/** The usage, and below it the latest calls if there are any. */
function Calls({ logs, request, usage }: CallsProps) {
  const { height } = useScreen()
  if (logs?.length === 0) return <View style={{ padding: 16, gap: 8 }}>{usage}</View>
  return (
    <View style={{ height: 0.65 * height }}>
      <PagedList
        isWhole
        data={logs ?? []}
        request={request}
        keyOf={({ key_value, request_time, end_point }) => `${key_value} ${request_time} ${end_point}`}
        renderItem={(log) => <Call log={log} />}
        between="lines"
        header={
          <View style={{ padding: 16, gap: 8 }}>
            {usage}
            {logs && (
              <Text
                role="heading"
                type={TextType.BodyMediumBold}
                label={strings('api_integration.api_logs_latest_100')}
                style={{ marginTop: 16 }}
              />
            )}
          </View>
        }
        empty=""
      />
    </View>
  )
}

function Call({ log }: { log: ApiRequestLog }) {
  const tw = useClasses()
  return (
    <View style={tw('px-4 py-3 gap-1')}>
      {log.key_value ? <Fact label={strings('api_integration.key_label')} value={log.key_name} /> : null}
      <Fact label={strings('api_integration.endpoint')} value={log.end_point} />
      <Fact label={strings('api_integration.http_code')} value={String(log.result_code)} />
      <Fact label={strings('api_integration.referrer_ip')} value={log.referrer_ip} />
      <Fact label={strings('api_integration.timestamp')} value={timeOf(log.request_time)} />
    </View>
  )
}
