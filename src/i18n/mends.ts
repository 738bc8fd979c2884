/** English messages about the app's own mishaps. They stand beside the tables, whose keys are shared with others. */
export const mends = {
  mishap: {
    damaged_state:
      'Your saved data could not be read, so the app starts afresh. A copy of the data is kept on this phone; write to us before you remove the app.',
    move_failed: 'Your data from the earlier version could not be taken over yet. Nothing is lost.',
    no_wallet: 'Your wallet could not be created',
    no_wallet_retry: 'Nothing is lost. Press OK to try again.',
    storage_full: 'This phone has no space left, so your last change is not saved.',
  },
}
