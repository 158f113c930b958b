import { expect, test } from 'vitest'
import { ResponseCommon } from '../../network/envelopes'
import { explanationOf } from './explanationOf'

const explained = { errorCode: 'ICA-19', message: 'Hết hạn', reason: ['A', 'B'], solution: [] }

test.each([
  ['a signature', { errorCode: '000', data: '[]' }, { message: 'M' }],
  ['a refusal with reasons', { errorCode: '1', data: JSON.stringify(explained) }, explained],
  [
    'a refusal whose data say less',
    { errorCode: '4002', data: '{"message":"Đã ký"}' },
    { errorCode: '4002', message: 'Đã ký', reason: [] },
  ],
  ['a refusal with other data', { errorCode: '999', data: 'xyz' }, { errorCode: '999', message: 'M' }],
  ['a refusal without data', { errorCode: '80', data: null }, { errorCode: '80', message: 'M' }],
])('%s', (_, reply, explanation) => {
  expect(explanationOf(ResponseCommon.fromJson({ message: 'M', ...reply }))).toMatchObject(explanation)
})
