import { ResponseCommon } from '../../network/envelopes'
import type { Refusal } from '../../network/refusalOf'

/**
 * Why a certificate service refuses. These say it in the data: as a bare text, or in an envelope of its own. The message
 * is "" where the service says nothing.
 */
export function reasonOf({ reply, code, message }: Refusal) {
  const text = typeof reply.data === 'string' ? reply.data : ''
  const inner = ResponseCommon.parse(text)
  return {
    code: inner.errorCode || code,
    message: meaningOf(inner.errorCode ? inner.message : text) || message,
  }
}

/** Some texts only name a code. Of several the last one in the table counts. */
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
