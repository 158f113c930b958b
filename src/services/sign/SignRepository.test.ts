import { expect, test } from 'vitest'
import type { ApiClient } from '../../network/ApiClient'
import { ResponseCommon } from '../../network/envelopes'
import { refusalOf } from '../../network/refusalOf'
import { SignRepository } from './SignRepository'

const no = { errorCode: '1', message: 'Đang được sửa' }

test.each([
  ['000', JSON.stringify({ errorCode: '0', message: '', reason: [], solution: [] }), null],
  ['000', '{}', null],
  ['000', null, null],
  ['000', JSON.stringify(no), ['1', no.message]],
  ['4001', JSON.stringify(no), ['4001', no.message]],
  ['4001', null, ['4001', 'Chung']],
])('a text is submitted again unless "%s" with %s is a refusal', async (errorCode, data, refusal) => {
  const reply = ResponseCommon.fromJson({ errorCode, message: 'Chung', data })
  const sign = new SignRepository({ post: async () => reply } as unknown as ApiClient)
  const error = await sign.restoreText(7).then(
    () => null,
    (error) => error,
  )
  const said = refusalOf(error)
  expect([error !== null, said && [said.code, said.message]]).toEqual([refusal !== null, refusal])
})
