import { useState } from 'react'
import { View } from 'react-native'
import { Button } from '@/ui/press/Button'
import { Chart } from './Chart'

const HOUR_MS = 3_600_000
const end = 1_782_000_000_000
const points = <Value,>(valueAt: (i: number) => Value) =>
  Array.from({ length: 72 }, (_, i) => [end - (71 - i) * HOUR_MS, valueAt(i)])
const price = (i: number) => 3100 + 80 * Math.sin(i / 7) + 25 * Math.sin(i * 1.7)
const flow = (i: number) => 4e7 * Math.sin(i / 3) * Math.cos(i)

const dots = [9, 22, 35, 48, 60].map((i) => ({
  id: String(i),
  isIn: i % 2 > 0,
  point: [end - (71 - i) * HOUR_MS, price(i)],
  amount: i * 1.5,
  amount_usd: i * 1.5 * price(i),
}))
const shares = ['#2F54EB', '#574AE2', '#D7F171', '#13C2C2', '#1A99F4'].map((color, i) => ({ color, value: 6e5 / (i + 1) ** 1.6 }))
const volumes = { price_data: points(price), volume_data: points((i) => Math.abs(flow(i))) }
const stats = points((i) => 900 * i - 12_000 + 4000 * Math.sin(i / 5))

export function Samples() {
  const [hasData, setData] = useState(true)
  const whenGiven = <Data,>(data: Data) => (hasData ? data : undefined)
  const tall = { height: 256 }
  return (
    <View style={{ gap: 24 }}>
      <Button title={hasData ? 'Take the data away' : 'Give the data'} size="small" onPress={() => setData(!hasData)} />
      <Chart page="priceAndVolume" label="Price and volume" data={whenGiven(volumes)} style={tall} />
      <Chart page="netFlow" label="Net flow" data={whenGiven({ ...volumes, volume_data: points(flow) })} style={tall} />
      <Chart page="volume" label="Volume" data={whenGiven(volumes)} style={tall} />
      <Chart page="profit" label="Profit" data={whenGiven({ stats })} style={tall} />
      <Chart page="balance" label="Balance" data={whenGiven({ stats: points((i) => 1e6 + 900 * i) })} style={tall} />
      <Chart page="shares" label="Shares" data={whenGiven(shares)} style={{ width: 128, height: 128 }} />
      <Chart
        page="transfers"
        label="Transfers"
        data={whenGiven({ stats: points(price), transactions: dots, isShowDotLabel: 1, isShowDotLine: 1, hiddenDots: [] })}
        style={{ height: 400 }}
      />
    </View>
  )
}
