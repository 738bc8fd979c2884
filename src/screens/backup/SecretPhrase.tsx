import { View } from 'react-native'
import { strings } from '@/i18n/strings'
import { useClasses } from '@/ui/theme/theme'
import { BackupPage, Heading } from './BackupPage'
import { SecretWord, wordRows } from './SecretWord'
import { StepNumberBar } from './StepNumberBar'

type Props = { words: string[]; onBack: () => void; onNext: () => void }

/** Shows the words, for the user to write down. */
export function SecretPhrase({ words, onBack, onNext }: Props) {
  const tw = useClasses()
  return (
    <BackupPage
      title="Backup wallet"
      onBack={onBack}
      action={{ title: strings('general.next'), onPress: onNext }}
      note={strings('create_wallet.secure_wallet.note')}
    >
      <StepNumberBar step={1} />
      <Heading
        title={strings('create_wallet.secure_wallet.title_step2')}
        text={strings('create_wallet.secure_wallet.sub_title_step2')}
      />
      <View role="list" style={[tw(`${wordRows} p-4 rounded-xl bg-card`), { minHeight: 150 }]}>
        {words.map((word, index) => (
          <SecretWord key={index} secret={word} indexSecret={index + 1} />
        ))}
      </View>
    </BackupPage>
  )
}
