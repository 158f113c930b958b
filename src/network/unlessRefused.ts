import { refusalOf } from './refusalOf'

/**
 * For services that refuse where they have nothing: a refusal gives `nothing`, no answer is a failure still.
 *
 *   return Book.listFromJson(await unlessRefused(this.client.ask(path, body, { signal }), []))
 */
export async function unlessRefused<Found, Nothing>(asked: Promise<Found>, nothing: Nothing) {
  try {
    return await asked
  } catch (error) {
    if (refusalOf(error)) return nothing
    throw error
  }
}
