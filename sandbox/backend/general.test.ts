import { expect, test, vi } from 'vitest'
import { keepLoaded } from '@/app/firstLoads'
import { settings } from '@/config/settings'
import { startPhone } from '../phone.ts'

test('the tokens of a chain are loaded when the wallet switches to it', async ({ onTestFinished }) => {
  const phone = await startPhone()
  onTestFinished(phone.stop)
  onTestFinished(keepLoaded(phone, phone))
  await phone.keyring.createNewVaultAndKeychain(settings.APP_DEFAULT_PASSCODE)
  const chains = () => phone.asked('general/get_chain_token_list').map(({ params }) => (params as { chain_id: string }).chain_id)
  await vi.waitFor(() => expect(chains()).toEqual(['1']))
  await phone.keyring.switchChain(56)
  await vi.waitFor(() => expect(chains()).toEqual(['1', '56']))
})
