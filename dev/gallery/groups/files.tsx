import { AttachmentLinkRow } from '../../../src/ui_kit/files/AttachmentLinkRow'
import { BadgedFileList } from '../../../src/ui_kit/files/BadgedFileList'
import { CheckItemRow } from '../../../src/ui_kit/files/CheckItemRow'
import { FileTile } from '../../../src/ui_kit/files/FileTile'
import { LabelValueRow } from '../../../src/ui_kit/rows/LabelValueRow'
import { showToast } from '../../../src/ui_kit/toasts/toasts'
import { longText } from '../samples'
import type { Group } from '../table'

const longName = `${longText}.docx`
const tap = () => showToast('Mở tệp')

const names = [
  'Tờ trình.pdf',
  'Dự thảo.docx',
  'Hạn mức.xlsx',
  'Báo cáo.pptx',
  'Ảnh.jpg',
  'Hồ sơ.zip',
  'Thư.msg',
]

export const files: Group = {
  CheckItemRow: {
    checked: <CheckItemRow name="Tờ trình.pdf" detail="1.20 MB" isChecked onTap={tap} />,
    'very long text': <CheckItemRow name={longName} detail={longText} onTap={tap} />,
  },
  BadgedFileList: {
    filled: (
      <BadgedFileList
        files={names.map((name, index) => ({ name, fileSize: (index + 1) * 734_003 }))}
        primaryIndex={0}
        onTap={({ name }) => showToast(name)}
      />
    ),
  },
  FileTile: {
    filled: <FileTile name="Biên bản họp.docx" detail="0.35 MB" onTap={tap} />,
    'a program that pretends to be a picture': (
      <FileTile name={'Ảnh_\u202egpj.exe'} detail="0.35 MB" onTap={tap} />
    ),
    'very long text': <FileTile name={longName} detail="12.04 MB" onTap={tap} />,
  },
  AttachmentLinkRow: {
    filled: <AttachmentLinkRow name="Hạn mức tín dụng.xlsx" onTap={tap} />,
    'very long text': <AttachmentLinkRow name={longName} onTap={tap} />,
  },
  LabelValueRow: {
    filled: <LabelValueRow label="Người ký" value="Hoàng Nhật Minh" />,
    'wide label, very long text': <LabelValueRow label={longText} labelFlex={5} value={longText} />,
  },
}
