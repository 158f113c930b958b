import type { Refusal } from '../../network/refusalOf'
import type { TextKey } from '../texts/keys'
import { translate } from '../texts/LanguageController'

/**
 * Returns the service's own words for a refusal, if the reply has an error status. Without one, the words aren't meant
 * for people.
 */
export const serviceWordsOr = (fallback: TextKey) => (refusal: Refusal | null) =>
  (refusal?.hasErrorStatus && refusal.message) || translate(fallback)
