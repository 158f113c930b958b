/**
 * Returns the address of the texts in a language. The part after the "?" changes with the texts, so that browsers never
 * take the texts of another version from their cache.
 */
export const languageFile = (code: string) =>
  `assets/languages/${code}.json?${import.meta.env.TEXTS_DIGEST ?? ''}`
