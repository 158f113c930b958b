import { SignErrorDataMessage } from '../../../network/envelopes'
import type { SignOptionChoice } from '../../../services/sign/SignConfiguration'

// The services say the same in the same words, in every language.

export const missingAnswer = () =>
  new SignErrorDataMessage({ errorCode: '3636', message: 'Đ/c chưa chọn lựa chọn ký' })

export const missingComment = ({ value }: SignOptionChoice) =>
  new SignErrorDataMessage({
    errorCode: '3737',
    message: `Với lựa chọn ký "${value ?? ''}" bắt buộc phải nhập ý kiến`,
  })
