import { expect, test } from 'vitest'
import { ResponseCommon } from '../../network/envelopes'
import { RequestException } from '../../network/RequestException'
import { Reply } from '../../network/request'
import { signAnswer } from './SignAnswer'

const reply = (json: object) => async () => ResponseCommon.fromJson({ message: 'M', data: null, ...json })
const failing = (error: unknown) => () => Promise.reject(error)
const status = (code: number, body: string) =>
  failing(RequestException.ofStatus(new Reply(code, new Headers(), new TextEncoder().encode(body) as never)))
const explained = { errorCode: 'ICA-19', message: 'Hết hạn', reason: ['A', 'B'], solution: [] }

test.each([
  ['a signature', reply({ errorCode: '000', data: '[]' }), 'done', { message: 'M' }],
  [
    'a refusal with reasons',
    reply({ errorCode: '1', data: JSON.stringify(explained) }),
    'refused',
    explained,
  ],
  [
    'a refusal whose data say less',
    reply({ errorCode: '4002', data: '{"message":"Đã ký"}' }),
    'refused',
    { errorCode: '4002', message: 'Đã ký', reason: [] },
  ],
  [
    'a refusal with other data',
    reply({ errorCode: '999', data: 'xyz' }),
    'refused',
    { errorCode: '999', message: 'M' },
  ],
  [
    'the status 400',
    status(400, '{"errorCode":"80","message":"Chưa có ảnh","data":null}'),
    'refused',
    { errorCode: '80', message: 'Chưa có ảnh' },
  ],
  ['the status 500', status(500, '{"errorCode":"80"}'), 'unanswered', undefined],
  ['no answer in time', failing(new RequestException(0, '', null)), 'unanswered', undefined],
  ['no network', failing(new RequestException(1, '', null)), 'offline', undefined],
])('%s', async (_, call, outcome, record) => {
  const answer = await signAnswer(call())
  expect(answer.outcome).toBe(outcome)
  expect('record' in answer ? answer.record : undefined).toEqual(record && expect.objectContaining(record))
})

test("a cancelled call is nobody's", async () => {
  const cancelled = new DOMException('', 'AbortError')
  await expect(signAnswer(Promise.reject(cancelled))).rejects.toBe(cancelled)
})
