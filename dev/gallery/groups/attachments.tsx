import { CommentFile } from '../../../src/services/files/CommentFile'
import { AttachmentPickerButton } from '../../../src/shared/attachments/AttachmentPickerButton'
import { chooseSource } from '../../../src/shared/attachments/AttachmentSourceSheet'
import { askReplaceFile } from '../../../src/shared/attachments/askReplaceFile'
import { CommentAttachmentController } from '../../../src/shared/attachments/CommentAttachmentController'
import { CommentAttachments } from '../../../src/shared/attachments/CommentAttachments'
import { showPermissionDenied } from '../../../src/shared/attachments/PermissionDeniedDialog'
import { UploadFileBox } from '../../../src/shared/attachments/UploadFileBox'
import { useController } from '../../../src/state/hooks'
import { showToast } from '../../../src/ui_kit/toasts/toasts'
import { longText } from '../samples'
import type { Group } from '../table'

const tell = (files: readonly File[]) => showToast(files.map(({ name }) => name).join('\n'))

export const attachments: Group = {
  UploadFileBox: {
    empty: <UploadFileBox count={0} onPicked={tell} />,
    filled: <UploadFileBox count={12} onPicked={tell} />,
  },
  AttachmentPickerButton: {
    'one picture': (
      <AttachmentPickerButton multiple={false} offersFiles={false} onPicked={tell}>
        Đổi ảnh đại diện
      </AttachmentPickerButton>
    ),
  },
  CommentAttachments: {
    empty: <Attachments files={[]} />,
    filled: (
      <Attachments
        files={[
          new CommentFile({ fileName: 'Image_Android_1.jpg', path: '1', fileSize: 182_400 }),
          new CommentFile({ fileName: 'Image_Android_2.jpg', path: '2' }),
          new CommentFile({ fileName: `${longText}.pdf`, path: '3', fileSize: 9_482_000 }),
        ]}
      />
    ),
  },
  AttachmentSourceSheet: {
    open: async () => {
      const source = await chooseSource()
      if (source) showToast(source)
    },
  },
  askReplaceFile: {
    'very long text': () => askReplaceFile(`${longText}.pdf`),
  },
  PermissionDeniedDialog: {
    filled: showPermissionDenied,
  },
}

function Attachments({ files }: { files: readonly CommentFile[] }) {
  return <CommentAttachments controller={useController(() => new CommentAttachmentController(files))} />
}
