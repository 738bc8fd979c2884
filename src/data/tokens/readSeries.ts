import { readerOf } from '@/data/readerOf'
import type { VolumeSeries } from './records'

export const readSeries = readerOf<VolumeSeries>()({ price_data: [], volume_data: [] })
