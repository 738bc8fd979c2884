import { init } from 'echarts'
import { formatDisplayNum } from '@/i18n/numbers'
import { listenAsChart } from './page'

type Slice = { value: number; color: string }

const chart = init(document.body, undefined, { renderer: 'canvas' })

listenAsChart((colours, slices: Slice[] = []) => {
  const whole = slices.reduce((sum, { value }) => sum + value, 0)
  const share = (value: number) => `${Math.round((100 * value) / whole)}%`
  chart.resize()
  chart.setOption(
    {
      animation: false,
      series: {
        type: 'pie',
        radius: ['62%', '96%'],
        label: { show: false, position: 'center', color: colours.text, fontFamily: 'Inter', fontSize: 12, lineHeight: 16 },
        labelLine: { show: false },
        emphasis: {
          scale: false,
          label: {
            show: true,
            formatter: ({ value }: { value?: unknown }) => `{b|${share(Number(value))}}\n$${formatDisplayNum(Number(value))}`,
            rich: { b: { fontWeight: 700, fontSize: 14 } },
          },
        },
        // Keeps even the smallest holding visible.
        minAngle: 4,
        itemStyle: { borderColor: colours.card, borderWidth: 2 },
        data: slices.map(({ value, color }) => ({ value, itemStyle: { color } })),
      },
    },
    true,
  )
})
