/** What is wrong with the words that were picked; nothing when they are the phrase. */
export function verifyPicks(words: string[], picked: string[]) {
  if (!words.length || picked.length !== words.length) return 'error_msg_words'
  return picked.join(' ') === words.join(' ') ? undefined : 'error_msg_valid'
}
