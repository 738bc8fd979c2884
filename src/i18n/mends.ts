/**
 * English messages about the app's own mishaps, and about what dapps would be allowed. They stand beside the tables, whose keys
 * are shared with others.
 */
export const mends = {
  mishap: {
    damaged_state: 'Your saved data could not be read',
    damaged_state_kept: 'The app starts afresh. A copy of the data is kept on this phone: write to us before you remove the app.',
    not_taken_over: 'Your saved data could not be taken over yet. Nothing is lost. Is there space left on this phone?',
    no_wallet: 'Your wallet could not be created',
    no_wallet_retry: 'Nothing is lost. Press OK to try again.',
    storage_full: 'This phone has no space left, so your last change is not saved.',
  },
  dapp: {
    lets_spend: 'Whoever has your signature can let this address spend what is yours:',
    spender: 'Can be spent by',
    unlimited: 'Unlimited',
    all: 'All',
    none: 'None',
  },
}
