import { ArrowUpToLine, CircleMinus, MessageCircleQuestion, Paperclip, UserRound } from 'lucide-react'
import { PageTitleBar } from '../../../src/ui_kit/navigator/PageTitleBar'
import {
  type Column,
  ColumnHeads,
  ColumnRow,
  numberColumn,
  titleCell,
} from '../../../src/ui_kit/rows/ColumnRows'
import { DashedDivider } from '../../../src/ui_kit/rows/DashedDivider'
import { FactList } from '../../../src/ui_kit/rows/FactList'
import { IconContentRow, NumberedRow } from '../../../src/ui_kit/rows/IconContentRow'
import { MenuCountItem } from '../../../src/ui_kit/rows/MenuCountItem'
import { RemovableChip } from '../../../src/ui_kit/rows/RemovableChip'
import { SectionPanel } from '../../../src/ui_kit/rows/SectionPanel'
import { StatusChip } from '../../../src/ui_kit/rows/StatusChip'
import { SwipeRow } from '../../../src/ui_kit/rows/SwipeRow'
import { ViewDetailButton } from '../../../src/ui_kit/rows/ViewDetailButton'
import { showToast } from '../../../src/ui_kit/toasts/toasts'
import { longName, longText } from '../samples'
import type { Group } from '../table'

const person = <UserRound size={16} aria-hidden />
const remove = () => showToast('Đã bỏ')

const facts = [
  { label: 'user_sign', value: longName },
  { label: 'note', value: longText },
] as const

const columns: readonly Column<string>[] = [
  numberColumn,
  { label: 'user_sign', parts: 3, draw: (name) => name },
  { label: 'note', parts: 5, draw: () => titleCell(longText.repeat(2)) },
]

const Table = () => (
  <>
    <ColumnHeads columns={columns} canOpen />
    {['Nguyễn Thị Ánh', longName].map((name, index) => (
      <ColumnRow key={name} columns={columns} row={name} index={index} onOpen={() => showToast(name)} />
    ))}
  </>
)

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
  StatusChip: {
    filled: <StatusChip text="Đã duyệt" color="var(--green-24)" />,
    framed: <StatusChip text="Quá hạn" color="var(--red-44)" isFramed />,
  },
  SwipeRow: {
    filled: <SwipeRow actions={[{ icon: CircleMinus, label: 'Bỏ qua', run: remove }]}>{longText}</SwipeRow>,
    coloured: (
      <SwipeRow
        actions={[
          { icon: ArrowUpToLine, label: 'Lên đầu', tone: 'yellow', run: remove },
          { icon: CircleMinus, label: 'Bỏ', tone: 'red', run: remove },
        ]}
      >
        {longText}
      </SwipeRow>
    ),
  },
  FactList: {
    filled: <FactList facts={facts} />,
    'many and short': <FactList facts={facts} areShort />,
    'of a person': <FactList facts={facts} areLarge />,
  },
  ColumnRow: {
    filled: <Table />,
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
