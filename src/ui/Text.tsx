import { Text as NativeText, type TextProps, useColorScheme } from 'react-native'

export function Text({ style, ...props }: TextProps) {
  const color = useColorScheme() === 'dark' ? '#FFFFFF' : '#131416'
  return <NativeText {...props} style={[{ color, fontSize: 16, lineHeight: 24, fontVariant: ['tabular-nums'] }, style]} />
}
