/** The translated texts say 12 words. Puts in the real number. */
export const ofLength = (text: string, wordCount: number) => text.replace('12', String(wordCount || 12))
