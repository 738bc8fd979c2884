import type { IntegrationGeneralInfo } from '@/data/integration/records'
import { formatDateTime } from '@/i18n/dates'
import { formatNumberWithCommas } from '@/i18n/numbers'
import { strings } from '@/i18n/strings'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { Fact, timeOf } from './Fact'

const NONE = '-'

/** How many of this month's API calls are used up, by all keys together. */
export function Usage({ info }: { info: IntegrationGeneralInfo }) {
  const { current_usage_count: used, limit_usage_count: limit, last_usage_time, replenish_time, limit_rps } = info
  return (
    <>
      <Fact
        label={strings('api_integration.total_monthly_api_call')}
        value={`${formatNumberWithCommas(used)} / ${formatNumberWithCommas(limit)}`}
      />
      <Fact
        label={strings('api_integration.remaining_monthly_api_call')}
        value={limit ? formatNumberWithCommas(limit - used) : NONE}
      />
      <Fact label={strings('api_integration.last_used')} value={last_usage_time ? timeOf(last_usage_time) : NONE} />
      <Fact label={strings('api_integration.rate_limit')} value={limit_rps ? String(limit_rps) : NONE} />
      {replenish_time ? (
        <Text
          type={TextType.BodySmall}
          label={strings('api_integration.replenish_on', { date: formatDateTime(replenish_time, 'MMM d, y') })}
          twClassName="text-secondary"
        />
      ) : null}
    </>
  )
}
