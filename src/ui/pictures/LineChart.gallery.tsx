import { LineChart } from './LineChart'
import { AppColors } from '@/ui/theme/palette'

const data = [12, 14, 13, 18, 22, 19, 24, 31, 28, 33, 30, 36].map((value) => ({ value }))

export const Samples = () => (
  <>
    <LineChart data={data} width={358} height={80} color={AppColors.positivePrimary} />
    <LineChart data={[]} width={358} height={16} color={AppColors.positivePrimary} />
  </>
)
