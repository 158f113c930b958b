import { Paperclip, RefreshCw, Trash2 } from 'lucide-react'
import { useState } from 'react'
import { IconButton } from '../../../src/ui_kit/buttons/IconButton'
import { NumberedRow } from '../../../src/ui_kit/rows/IconContentRow'
import { CollapsibleSection } from '../../../src/ui_kit/sections/CollapsibleSection'
import { ExpandableGroupRow } from '../../../src/ui_kit/sections/ExpandableGroupRow'
import { ExpandablePanelList } from '../../../src/ui_kit/sections/ExpandablePanelList'
import { ExpandableSection } from '../../../src/ui_kit/sections/ExpandableSection'
import { ExpandableLabeledText, ExpandableText } from '../../../src/ui_kit/sections/ExpandableText'
import { showToast } from '../../../src/ui_kit/toasts/toasts'
import { longText } from '../samples'
import type { Group } from '../table'

const trash = <IconButton icon={Trash2} label="Xóa" onClick={() => showToast('Đã xóa')} />

const twentyFive = Array.from({ length: 25 }, (_, index) => index + 1)

export const sections: Group = {
  ExpandableSection: {
    open: (
      <ExpandableSection icon={Paperclip} title="Tệp đính kèm" count={3}>
        {longText}
      </ExpandableSection>
    ),
    closed: (
      <ExpandableSection title="Thông tin giao việc" count={0} initiallyExpanded={false}>
        {longText}
      </ExpandableSection>
    ),
    'very long text': (
      <ExpandableSection title={longText} trailing={trash} opensBy="arrow">
        {longText}
      </ExpandableSection>
    ),
    'to be loaded again': <Opinions />,
  },
  ExpandableGroupRow: {
    open: <ExpandableGroupRow header="Khối Vận hành">{longText}</ExpandableGroupRow>,
    closed: (
      <ExpandableGroupRow header="Khối Khách hàng doanh nghiệp" initiallyExpanded={false}>
        {longText}
      </ExpandableGroupRow>
    ),
  },
  ExpandablePanelList: {
    filled: <Panels />,
  },
  CollapsibleSection: {
    open: (
      <CollapsibleSection
        title="Người nhận"
        rows={twentyFive.map((number) => (
          <NumberedRow key={number} number={number}>
            Nguyễn Thị Ánh
          </NumberedRow>
        ))}
        initiallyExpanded
      />
    ),
    closed: <CollapsibleSection title={longText} rows={[longText]} />,
  },
  ExpandableText: {
    short: <ExpandableText text="Rà soát hạn mức tín dụng" />,
    'very long text': <ExpandableText text={longText.repeat(3)} />,
  },
  ExpandableLabeledText: {
    short: <ExpandableLabeledText title="Nội dung: " content="N/A" />,
    'very long text': <ExpandableLabeledText title="Nội dung: " content={longText.repeat(3)} maxLines={3} />,
  },
}

function Opinions() {
  const [reloads, setReloads] = useState(0)
  const reload = <IconButton icon={RefreshCw} label="Tải lại" onClick={() => setReloads(reloads + 1)} />
  return (
    <ExpandableSection title="Ý kiến" count={reloads} trailing={reload}>
      {/* Only every second time there is something new. */}
      <NumberedRow number={Math.ceil((reloads + 1) / 2)}>Đồng ý</NumberedRow>
    </ExpandableSection>
  )
}

function Panels() {
  const [open, setOpen] = useState<readonly number[]>([0])
  const toggle = (index: number, isOpen: boolean) =>
    setOpen(isOpen ? [...open, index] : open.filter((each) => each !== index))
  return (
    <ExpandablePanelList
      panels={['Thông tin chung', 'Đơn vị nhận'].map((header, index) => ({
        key: header,
        header,
        body: longText,
        isOpen: open.includes(index),
      }))}
      onToggle={toggle}
    />
  )
}
