import { expect, test } from 'vitest'
import { orAborted } from './orAborted'

test('nobody waits on when the signal comes, or has come before', async () => {
  const ending = new AbortController()
  const never = new Promise(() => {})
  const waiting = expect(orAborted(never, ending.signal)).rejects.toThrow('left')
  ending.abort(new Error('left'))
  await waiting
  await expect(orAborted(never, ending.signal)).rejects.toThrow('left')
})
