import { TextType } from './TextType'
import { Trans } from './Trans'

export const Samples = () => (
  <Trans
    content="import_wallet.by_proceeding_agree_term_and_conditions"
    style={TextType.BodySmall}
    bold={`${TextType.BodySmallBold} text-accentPrimary`}
    onPress={() => {}}
  />
)
