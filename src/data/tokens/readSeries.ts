import { list, readerOf } from '@/data/readerOf'
import type { VolumeSeries } from './records'

export const readSeries = readerOf<VolumeSeries>()({ volume_data: list }, { price_data: (sent) => list(sent) ?? [] })
