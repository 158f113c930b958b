import { isCancelled } from '../platform/isCancelled'
import { RequestException } from './RequestException'
import { refusalOf } from './refusalOf'

/**
 * Repeats a failed read once, unless it was cancelled or the service has refused it:
 *
 *   const detail = await askTwice(() => this.#readDetail(textId, signal))
 */
export async function askTwice<Answer>(ask: () => Promise<Answer>): Promise<Answer> {
  try {
    return await ask()
  } catch (error) {
    if (isCancelled(error) || isAnswered(error)) throw error
    return ask()
  }
}

const isAnswered = (error: unknown) => {
  const status = (error instanceof RequestException && error.reply?.status) || 0
  return refusalOf(error) !== null || (status >= 400 && status < 500)
}
