import { useState } from 'react'
import { View } from 'react-native'
import { strings } from '@/i18n/strings'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useClasses } from '@/ui/theme/theme'
import { BackupPage, Heading } from './BackupPage'
import { ofLength } from './ofLength'
import { SecretWord, wordRows } from './SecretWord'
import { StepNumberBar } from './StepNumberBar'
import { verifyPicks } from './verifyPicks'

type Props = {
  words: string[]
  shuffled: string[]
  onBack: () => void
  onVerified: () => void
}

/** The user picks the shuffled words in their right order, which proves that they wrote them down. */
export function VerifyPhrase({ words, shuffled, onBack, onVerified }: Props) {
  const tw = useClasses()
  /** Indexes in `shuffled`, because a phrase may contain a word twice. */
  const [picks, setPicks] = useState<number[]>([])
  const [height, setHeight] = useState(0)
  const [fault, setFault] = useState<ReturnType<typeof verifyPicks>>()

  const pick = (next: number[]) => {
    setPicks(next)
    setFault(undefined)
  }
  const complete = () => {
    const found = verifyPicks(
      words,
      picks.map((index) => shuffled[index]!),
    )
    setFault(found)
    if (!found) onVerified()
  }
  return (
    <BackupPage
      title={strings('backup.title')}
      onBack={onBack}
      action={{ title: strings('general.complete'), onPress: complete }}
    >
      <StepNumberBar step={2} />
      <Heading title={strings('create_wallet.verify_secret.title')} text={strings('create_wallet.verify_secret.sub_title')} />
      <View
        role="group"
        aria-label={strings('create_wallet.verify_secret.title')}
        style={tw('p-4 gap-2 rounded-xl border bg-card border-line')}
      >
        <HeightProbe words={words} onChange={setHeight} />
        <View style={[tw(`${wordRows} grow`), { alignContent: 'flex-start', minHeight: height }]}>
          {picks.map((index, position) => (
            <SecretWord
              key={index}
              secret={shuffled[index]!}
              indexSecret={position + 1}
              onPress={() => pick(picks.filter((other) => other !== index))}
            />
          ))}
        </View>
        {fault && (
          <Text
            role="alert"
            type={TextType.BodySmall}
            label={ofLength(strings(`create_wallet.verify_secret.${fault}`), words.length)}
            twClassName="text-center text-negativePrimary"
          />
        )}
      </View>
      <View role="group" aria-label={strings('create_wallet.step_bar.create_password')} style={tw(`${wordRows} mt-6`)}>
        {shuffled.map((word, index) => (
          <SecretWord
            key={index}
            on="page"
            secret={word}
            isSelected={picks.includes(index)}
            onPress={() => pick([...picks, index])}
          />
        ))}
      </View>
    </BackupPage>
  )
}

/** Measures the height of all words together, so that the words to choose from do not move with each pick. */
function HeightProbe({ words, onChange }: { words: string[]; onChange: (height: number) => void }) {
  const tw = useClasses()
  return (
    <View
      aria-hidden
      pointerEvents="none"
      onLayout={({ nativeEvent: { layout } }) => onChange(layout.height)}
      style={tw(`absolute ${wordRows} top-4 left-4 right-4 opacity-0`)}
    >
      {words.map((word, index) => (
        <SecretWord key={index} secret={word} indexSecret={index + 1} />
      ))}
    </View>
  )
}
