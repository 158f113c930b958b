import { expect, test } from 'vitest'
import { PushPayload } from './PushPayload'

test('numbers that come as text are read, and milliseconds become seconds', () => {
  const message = PushPayload.fromJson({ tab_id: '3', time_stamp: 1_700_000_000_999, mission_id: 7 })
  expect(message).toMatchObject({ tabId: 3, timeStamp: 1_700_000_000, missionId: 7 })
  expect(PushPayload.fromJson({ tab_id: null })).toMatchObject({ tabId: null, timeStamp: 0, textId: 0 })
})

test('a value can have two names, of which the first takes precedence', () => {
  expect(PushPayload.fromJson({ isMultiSign: 1, cert_number: 'a', ca_info_id: 'b' })).toMatchObject({
    isMultiSign: 1,
    certNumber: 'a',
    caInfoId: 'b',
  })
  expect(PushPayload.fromJson({ is_multi_sign: 0, isMultiSign: 1 }).isMultiSign).toBe(0)
})

test.each([{ text_id: '7' }, { tab_id: 'first' }, { time_stamp: '1.5' }])('%o is refused', (json) => {
  expect(() => PushPayload.fromJson(json)).toThrow('a whole number')
})
