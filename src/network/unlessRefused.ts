import { refusalOf } from './refusalOf'

/**
 * For services that refuse a call when they have nothing to return. After a refusal, this returns `nothing`. Any other
 * error is thrown.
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
