import type { Refusal } from '../../network/refusalOf'
import type { TextKey } from '../texts/keys'
import { translate } from '../texts/LanguageController'

/**
 * Returns the service's own words if the reply has an error status. Without that status the words aren't meant for
 * people, and `fallback` is returned.
 */
export const serviceWordsOr = (fallback: TextKey) => (refusal: Refusal | null) =>
  (refusal?.hasErrorStatus && refusal.message) || translate(fallback)
