import { expect, test } from 'vitest'
import { orAborted } from './orAborted'

test('rejects if the signal is aborted, before or while it waits', async () => {
  const ending = new AbortController()
  const never = new Promise(() => {})
  const waiting = expect(orAborted(never, ending.signal)).rejects.toThrow('left')
  ending.abort(new Error('left'))
  await waiting
  await expect(orAborted(never, ending.signal)).rejects.toThrow('left')
})
