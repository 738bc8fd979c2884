/** Returns the text key for what is wrong with the picked words, or undefined when they match the phrase. */
export function verifyPicks(words: string[], picked: string[]) {
  if (!words.length || picked.length !== words.length) return 'error_msg_words'
  return picked.join(' ') === words.join(' ') ? undefined : 'error_msg_valid'
}
