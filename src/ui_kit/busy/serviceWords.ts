import type { Refusal } from '../../network/refusalOf'
import type { TextKey } from '../texts/keys'
import { translate } from '../texts/LanguageController'

/** What a service says about a refusal is meant for the person only where the reply has a status of its own. */
export const serviceWordsOr = (fallback: TextKey) => (refusal: Refusal | null) =>
  (refusal?.hasErrorStatus && refusal.message) || translate(fallback)
