import { useState } from 'react'
import { View } from 'react-native'
import { type NameIn, strings } from '@/i18n/strings'
import { Icon } from '@/ui/icons/Icon'
import { Image } from '@/ui/pictures/Image'
import { IconImages } from '@/ui/pictures/IconImages'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useAppColor, useClasses } from '@/ui/theme/theme'
import { Touchable } from '@/ui/press/Touchable'
import { BackupPage, Heading } from './BackupPage'
import { ofLength } from './ofLength'

const text = (name: NameIn<'create_wallet.secure_wallet'>) => strings(`create_wallet.secure_wallet.${name}`)

/** Each statement's text before and after the bold words, which are the same in all three. */
const statements = () => [
  [text('if_i_lose_my'), ` , ${text('my_funds_will')}`],
  [text('if_i_expose'), ` ${text('to_anybody')}`],
  [text('it_is_my_full'), ''],
]

type Props = { wordCount: number; onBack: () => void; onNext: () => void }

/** The user must tick three statements about the secret phrase before it is shown. */
export function Acknowledgements({ wordCount, onBack, onNext }: Props) {
  const tw = useClasses()
  const [ticked, setTicked] = useState<number[]>([])
  const [isRefused, setIsRefused] = useState(false)
  const isMissing = isRefused && ticked.length < 3

  const toggle = (index: number) => {
    const next = ticked.includes(index) ? ticked.filter((other) => other !== index) : [...ticked, index]
    setTicked(next)
    if (next.length === 3) setIsRefused(false)
  }
  const next = () => {
    if (ticked.length === 3) onNext()
    else setIsRefused(true)
  }
  return (
    <BackupPage title="Backup wallet" onBack={onBack} action={{ title: strings('general.next'), onPress: next }}>
      <Image source={IconImages.ImageImportWallet} style={tw('self-center w-22 h-22')} />
      <Heading title={text('title_step1')} text={ofLength(text('sub_title_step1'), wordCount)} />
      {isMissing && (
        <View style={tw('mb-3 p-3 rounded-lg bg-negativeSecondary')}>
          <Text role="alert" type={TextType.BodyMedium} label={text('error_msg')} twClassName="text-negativePrimary" />
        </View>
      )}
      <View style={tw('gap-3')}>
        {statements().map(([before, after], index) => (
          <Statement key={index} isTicked={ticked.includes(index)} isMissing={isMissing} onPress={() => toggle(index)}>
            {[`${before} `, strings('create_wallet.secret_phrase_secure'), after!]}
          </Statement>
        ))}
      </View>
    </BackupPage>
  )
}

/** An empty circle, as large as the one in the tick's icon. */
const empty = { width: 20, height: 20, margin: 2, borderWidth: 2, borderRadius: 10 }

type StatementProps = { children: [string, string, string]; isTicked: boolean; isMissing: boolean; onPress: () => void }

function Statement({ children: [before, subject, after], isTicked, isMissing, onPress }: StatementProps) {
  const tw = useClasses()
  const { accentPrimary, iconSecondary } = useAppColor()
  const line = isTicked ? 'border-accentPrimary' : isMissing ? 'border-negativePrimary' : 'border-line'
  return (
    <Touchable
      role="checkbox"
      aria-checked={isTicked}
      onPress={onPress}
      style={tw(`p-4 flex-row items-center gap-3 rounded-xl border bg-card ${line}`)}
    >
      <Text type={TextType.BodyMedium} twClassName="flex-1">
        {before}
        <Text type={TextType.BodyMediumBold} label={subject} />
        {after}
      </Text>
      {isTicked ? (
        <Icon name="IconCheckBokCircleFill" color={accentPrimary} />
      ) : (
        <View style={[empty, { borderColor: iconSecondary }]} />
      )}
    </Touchable>
  )
}
