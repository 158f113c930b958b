import { expect, test } from 'vitest'
import { BodyCommonParams, ResponseCommon, SignErrorDataMessage } from './envelopes'

test('the envelope of a request has all its keys, in order', () => {
  const body = new BodyCommonParams().with({ strPublicKey: '3082' })
  expect(body.toJsonText()).toBe('{"data":null,"strPublicKey":"3082","aesKey":null}')
})

test.each([
  ['{"errorCode":"000","data":"[]"}', { errorCode: '000', data: '[]' }, []],
  ['{"errorCode":"000","data":{"total":3}}', { errorCode: '000', data: { total: 3 } }, { total: 3 }],
  ['{"data":0}', { errorCode: '', data: 0 }, 0],
  ['{}', { errorCode: '', message: '', data: null }, null],
  ['[]', { errorCode: '', data: null }, null],
  ['', { errorCode: '', data: null }, null],
  ['<html>', { errorCode: '', data: null }, null],
])('the reply %s', (text, envelope, data) => {
  const reply = ResponseCommon.parse(text)
  expect(reply).toMatchObject(envelope)
  expect(reply.decodedData()).toEqual(data)
})

test('in a reply without data, the code and the message take that place', () => {
  const reply = ResponseCommon.parse('{"errorCode":"4006","message":"Cần mật khẩu","data":null}')
  const error = SignErrorDataMessage.parse(reply.data)
  expect(error).toMatchObject({ errorCode: '4006', message: 'Cần mật khẩu', reason: [], solution: [] })
  expect(reply.decodedData()).toBeNull()
})

test('a signing service may answer with an error that has no envelope', () => {
  const text =
    '{"errorCode":"12","message":"Sai mã","reason":["a"],"solution":[],"data":"x","isSecurity":"no"}'
  const reply = ResponseCommon.parse(text)
  expect(reply).toMatchObject({ errorCode: '12', message: 'Sai mã', isSecurity: false })
  expect(SignErrorDataMessage.parse(reply.data).reason).toEqual(['a'])
})

test('an error is read from a text, never from an object', () => {
  expect(SignErrorDataMessage.parse({ errorCode: '12' }).errorCode).toBe('')
  expect(() => SignErrorDataMessage.parse('{"errorCode":"12"}')).toThrow('reason')
  const error = SignErrorDataMessage.parse(
    '{"reason":[],"solution":["b"],"isMultiSign":1,"signWithDevice":2}',
  )
  expect(Object.keys(error.toJson()).slice(-2)).toEqual(['signWithDevice', 'isMultiSign'])
  expect(`${error}`).toBe('SignErrorDataMessage(errorCode: , message: , reason: [], solution: [b])')
})
