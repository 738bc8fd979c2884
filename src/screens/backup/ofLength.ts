/** Puts the real number of words into a translated text, which always says 12. */
export const ofLength = (text: string, wordCount: number) => text.replace('12', String(wordCount || 12))
