import { toasts as controller } from '../../../src/ui_kit/toasts/toasts'
import { longText } from '../samples'
import type { Group } from '../table'

/** Shows a toast that stays, because it has no duration. */
const show = controller.show.bind(controller)

export const toasts: Group = {
  showStatusToast: {
    normal: () => show({ look: 'normal', message: 'Văn bản đang được xử lý' }),
    success: () => show({ look: 'success', message: 'Chuyển văn bản thành công' }),
    error: () => show({ look: 'error', message: 'Không tải được tệp đính kèm. Vui lòng thử lại.' }),
    'very long text, and a second one': () => {
      show({ look: 'error', message: longText.repeat(3) })
      show({ look: 'success', message: 'Đã lưu ý kiến' })
    },
  },
  showErrorToast: {
    filled: () => show({ look: 'warning', message: 'Vui lòng chọn người nhận' }),
  },
  showToast: {
    filled: () => show({ look: 'done', message: 'Đã sao chép', position: 'bottom' }),
  },
}
