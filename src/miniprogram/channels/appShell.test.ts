import { afterEach, expect, test, vi } from 'vitest'
import { bareStage, startHost } from '../host/testHost'
import { registerChannels } from './channels'

afterEach(() => vi.unstubAllGlobals())

test.each([
  [true, ['tel:+84901234567']],
  [false, []],
])('a number is dialled only while the mini-program is in front: %s', async (isInFront, dialled) => {
  const assign = vi.fn()
  vi.stubGlobal('location', { assign })
  registerChannels()
  const { say } = await startHost({ stage: { ...bareStage(), isInFront } })
  const name = 'phoneCallMethodChannel'
  const beInvokeParams = { type: 'phone', phoneNumber: '+84901234567' }
  await say('platform_channel', {
    event: 'invokeMethod',
    method: name,
    beInvokeMethod: name,
    beInvokeParams,
    seqId: '1',
  })
  expect(assign.mock.calls.flat()).toEqual(dialled)
})
