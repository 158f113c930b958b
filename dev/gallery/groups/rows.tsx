import { CircleMinus, MessageCircleQuestion, Paperclip, UserRound } from 'lucide-react'
import { PageTitleBar } from '../../../src/ui_kit/navigator/PageTitleBar'
import { DashedDivider } from '../../../src/ui_kit/rows/DashedDivider'
import { IconContentRow, NumberedRow } from '../../../src/ui_kit/rows/IconContentRow'
import { MenuCountItem } from '../../../src/ui_kit/rows/MenuCountItem'
import { RemovableChip } from '../../../src/ui_kit/rows/RemovableChip'
import { SectionPanel } from '../../../src/ui_kit/rows/SectionPanel'
import { SwipeRow } from '../../../src/ui_kit/rows/SwipeRow'
import { ViewDetailButton } from '../../../src/ui_kit/rows/ViewDetailButton'
import { showToast } from '../../../src/ui_kit/toasts/toasts'
import { longName, longText } from '../samples'
import type { Group } from '../table'

const person = <UserRound size={16} aria-hidden />
const remove = () => showToast('Đã bỏ')

export const rows: Group = {
  PageTitleBar: {
    filled: <PageTitleBar title="Cài đặt" hasBack={false} />,
    'very long text': <PageTitleBar title={longText} />,
  },
  RemovableChip: {
    filled: <RemovableChip avatar={person} label="Nguyễn Thị Ánh" onRemove={remove} />,
    'without a picture': <RemovableChip label="Phòng Pháp chế" onRemove={remove} />,
    'very long text': <RemovableChip avatar={person} label={longName.repeat(2)} onRemove={remove} />,
  },
  SwipeRow: {
    filled: <SwipeRow actions={[{ icon: CircleMinus, label: 'Bỏ qua', run: remove }]}>{longText}</SwipeRow>,
  },
  DashedDivider: {
    filled: <DashedDivider />,
  },
  SectionPanel: {
    filled: <SectionPanel title="Thông tin chung">{longText}</SectionPanel>,
    'very long text': <SectionPanel title={longText}>{longText}</SectionPanel>,
  },
  IconContentRow: {
    filled: <IconContentRow icon={<Paperclip size={20} aria-hidden />}>{longText}</IconContentRow>,
  },
  NumberedRow: {
    filled: <NumberedRow number={1}>Rà soát hạn mức tín dụng</NumberedRow>,
    'very long text': <NumberedRow number={128}>{longText}</NumberedRow>,
  },
  ViewDetailButton: {
    filled: <ViewDetailButton onView={() => showToast('Chi tiết')}>{longText}</ViewDetailButton>,
  },
  MenuCountItem: {
    filled: <MenuCountItem icon={MessageCircleQuestion} title="view_detail" count={3} />,
    'nothing there': <MenuCountItem title="view_detail" count={0} />,
    'very long text': <MenuCountItem icon={MessageCircleQuestion} title="load_failed" count={1200} />,
  },
}
