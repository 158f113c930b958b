import { expect, test } from 'vitest'
import { ResponseCommon } from '../../network/envelopes'
import { refusalOf } from '../../network/refusalOf'
import { reasonOf } from './reasonOf'

const inner = (errorCode: string, message: string) => JSON.stringify({ errorCode, message })

test.each([
  ['a text in the data', 'Mã OTP không đúng', { code: '1', message: 'Mã OTP không đúng' }],
  ['an envelope in the data', inner('9194', 'Quá số'), { code: '9194', message: 'Quá số' }],
  ['an envelope without a text', inner('9194', ''), { code: '9194', message: 'Lỗi' }],
  [
    'a code for the device',
    'ICA-19',
    { code: '1', message: expect.stringMatching(/^Sinh trác học thất bại/) },
  ],
  ['a code within a text', 'Lỗi 5004', { code: '1', message: 'Hệ thống Chữ ký số đang bảo trì.' }],
  ['a number with the digits of a code', 'Giao dịch 150042', { code: '1', message: 'Giao dịch 150042' }],
  ['nothing', null, { code: '1', message: 'Lỗi' }],
])('%s', (_, data, reason) => {
  const reply = new ResponseCommon({ errorCode: '1', message: 'Lỗi', data })
  const refusal = refusalOf(new Error('', { cause: reply }))
  expect(refusal && reasonOf(refusal)).toEqual(reason)
})
