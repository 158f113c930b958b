import { SignErrorDataMessage } from '../../../network/envelopes'
import type { SignOptionChoice } from '../../../services/sign/SignConfiguration'

// Errors for missing input. They aren't translated, because the services use the same texts.

export const missingAnswer = () =>
  new SignErrorDataMessage({ errorCode: '3636', message: 'Đ/c chưa chọn lựa chọn ký' })

export const missingComment = ({ value }: SignOptionChoice) =>
  new SignErrorDataMessage({
    errorCode: '3737',
    message: `Với lựa chọn ký "${value ?? ''}" bắt buộc phải nhập ý kiến`,
  })
