import { envValue } from '../../src/platform/configuration'

/** Tells the practice bank what to do. */
export async function practise(call: 'replies' | 'push' | 'verification', body: object) {
  await fetch(`${envValue('PRACTICE_BANK')}/practice/${call}`, { method: 'POST', body: JSON.stringify(body) })
}
