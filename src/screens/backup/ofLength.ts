/** The texts speak of 12 words, which most phrases have. */
export const ofLength = (text: string, wordCount: number) => text.replace('12', String(wordCount || 12))
