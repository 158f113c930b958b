import { ResponseCommon } from '../../network/envelopes'
import type { Refusal } from '../../network/refusalOf'

/**
 * Returns why a certificate service has refused. These services put the reason into the data, as plain text or in an
 * envelope. The message is "" if there is none.
 */
export function reasonOf({ reply, code, message }: Refusal) {
  const text = typeof reply.data === 'string' ? reply.data : ''
  const inner = ResponseCommon.parse(text)
  return {
    code: inner.errorCode || code,
    message: meaningOf(inner.errorCode ? inner.message : text) || message,
  }
}

/** Explains a text that contains a code of `meanings`. If it contains several, the last one in the table counts. */
const meaningOf = (text: string) =>
  Object.entries(meanings).findLast(([code]) => new RegExp(`\\b${code}\\b`).test(text))?.[1] ?? text

const isDown = 'Hệ thống Chữ ký số đang bảo trì.'

const meanings: Readonly<Record<string, string>> = {
  '5001': isDown,
  '5004': isDown,
  '5005': isDown,
  'ICA-19':
    'Sinh trác học thất bại, Thiết bị sử dụng ký không trùng khớp với thiết bị đăng ký trước đó. Vui lòng kiểm tra lại.',
  'ICA-18': 'Đã có lỗi trong quá trình ký số. Đồng chí vui lòng đăng ký lại Chứng thư số.',
}
