import { View } from 'react-native'
import { Banner } from './Banner'

const picture = (colour: string) =>
  `data:image/svg+xml,${encodeURIComponent(
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 16 8"><path fill="${colour}" d="M0 0h16v8H0z"/><path fill="#fff8" d="M0 8l5-4 3 2 5-4 3 2v4z"/></svg>`,
  )}`
const hoursAgo = (hours: number) => Date.now() / 1000 - 3600 * hours
const articles = [
  {
    id: 1,
    title: 'What smart money bought before the upgrade',
    banner_mobile_url: picture('#3D6DFC'),
    tag: 1,
    publish_time: hoursAgo(2),
  },
  { id: 2, title: 'Reading a fund-flow graph', banner_mobile_url: picture('#574AE2'), isVideo: true, publish_time: hoursAgo(30) },
  { id: 3, title: 'A picture that is missing', banner_mobile_url: '/missing.png', publish_time: hoursAgo(900) },
]

export const Samples = () => (
  <View style={{ marginHorizontal: -16 }}>
    <Banner list={articles} onItemPress={() => {}} />
  </View>
)
