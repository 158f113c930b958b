import { expect, test } from 'vitest'
import { ResponseCommon } from './envelopes'
import { RequestException } from './RequestException'
import { refusalOf } from './refusalOf'
import { Reply } from './request'

const replied = (status: number, text: string) =>
  RequestException.ofStatus(new Reply(status, new Headers(), new TextEncoder().encode(text)))
const envelope = '{"errorCode":"4001","message":"Không có quyền","data":null}'
const refused = ResponseCommon.parse(envelope)

test.each([
  [
    'status 400',
    replied(400, envelope),
    { code: '4001', message: 'Không có quyền', hasErrorStatus: true, reply: refused },
  ],
  [
    'another code than "000"',
    new Error('error get', { cause: refused }),
    { code: '4001', message: 'Không có quyền', hasErrorStatus: false, reply: refused },
  ],
  ['status 400 from a gateway without an envelope', replied(400, '<html>'), null],
  ['status 500', replied(500, envelope), null],
  ['no answer in time', new RequestException(0, 'No answer in time', new Error()), null],
  ['the end of the session', new DOMException('', 'AbortError'), null],
  ['nothing', undefined, null],
])('%s', (_, error, refusal) => {
  expect(refusalOf(error)).toEqual(refusal)
})
