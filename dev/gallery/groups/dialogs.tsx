import { CaptureErrorDialog } from '../../../src/ui_kit/dialogs/CaptureErrorDialog'
import { askConfirmation } from '../../../src/ui_kit/dialogs/ConfirmDialog'
import { DialogTitleBar } from '../../../src/ui_kit/dialogs/DialogTitleBar'
import { ExpiredSessionDialog } from '../../../src/ui_kit/dialogs/ExpiredSessionDialog'
import { showNotice } from '../../../src/ui_kit/dialogs/NoticeDialog'
import { PopupDialog } from '../../../src/ui_kit/dialogs/PopupDialog'
import { navigation } from '../../../src/ui_kit/navigator/NavigationService'
import { longText, paperPicture } from '../samples'
import type { Group } from '../table'

export const dialogs: Group = {
  PopupDialog: {
    filled: () =>
      navigation.show(() => (
        <PopupDialog>
          <DialogTitleBar title="Chi tiết ý kiến" />
          <p style={{ margin: 20 }}>{longText}</p>
        </PopupDialog>
      )),
    'very long text': () =>
      navigation.show(() => (
        <PopupDialog width="90%" height="80%">
          <DialogTitleBar title={longText} />
          <p style={{ margin: 20 }}>{longText.repeat(20)}</p>
        </PopupDialog>
      )),
  },
  ConfirmDialog: {
    question: () =>
      askConfirmation({
        title: 'Thông báo',
        message: 'Bạn có chắc chắn muốn đăng xuất khỏi ứng dụng?',
        cancelLabel: 'Không',
        confirmLabel: 'Có',
      }),
    'very long text': () =>
      askConfirmation({
        title: 'Xác nhận chuyển văn bản cho tất cả đơn vị trực thuộc',
        message: longText.repeat(20),
        cancelLabel: 'Để sau',
        confirmLabel: 'Chuyển văn bản',
      }),
  },
  NoticeDialog: {
    filled: () => showNotice('Không có kết nối mạng. Vui lòng kiểm tra lại.'),
  },
  CaptureErrorDialog: {
    filled: () =>
      navigation.show((close) => <CaptureErrorDialog picture={paperPicture} onRecapture={close} />),
  },
  ExpiredSessionDialog: {
    filled: () =>
      navigation.show((close) => <ExpiredSessionDialog onAccept={close} />, { leaveBy: 'buttons' }),
  },
}
