import { Paperclip, RefreshCw, Trash2 } from 'lucide-react'
import { useState } from 'react'
import { useController } from '../../../src/state/hooks'
import { Loaded } from '../../../src/state/Loaded'
import { PagedList } from '../../../src/state/PagedList'
import { IconButton } from '../../../src/ui_kit/buttons/IconButton'
import { NumberedRow } from '../../../src/ui_kit/rows/IconContentRow'
import { CollapsibleSection } from '../../../src/ui_kit/sections/CollapsibleSection'
import { DetailSections, listSection, section } from '../../../src/ui_kit/sections/DetailSections'
import { ExpandableGroupRow } from '../../../src/ui_kit/sections/ExpandableGroupRow'
import { ExpandablePanelList } from '../../../src/ui_kit/sections/ExpandablePanelList'
import { ExpandableSection } from '../../../src/ui_kit/sections/ExpandableSection'
import { ExpandableLabeledText, ExpandableText } from '../../../src/ui_kit/sections/ExpandableText'
import { showToast } from '../../../src/ui_kit/toasts/toasts'
import { longText } from '../samples'
import { Tapped } from '../Tapped'
import type { Group } from '../table'
import { listOf, type Settings } from './lists'

const trash = <IconButton icon={Trash2} label="Xóa" onClick={() => showToast('Đã xóa')} />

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
  DetailSections: {
    'closed, short, failed and empty': <Parts />,
  },
  CollapsibleSection: {
    open: <Receivers count={25} />,
    empty: <Receivers count={0} />,
    failed: <Receivers brokenPage={0} />,
    'a further page failed': <Receivers count={25} brokenPage={1} />,
    'cannot be renewed at first': <RenewedReceivers />,
    closed: <Receivers title={longText} initiallyExpanded={false} />,
  },
  ExpandableText: {
    short: <ExpandableText text="Rà soát hạn mức tín dụng" />,
    'very long text': <ExpandableText text={longText.repeat(3)} />,
    opened: (
      <Tapped>
        <ExpandableText text={`${longText}\n\n- ${longText}\n- ${longText}`} />
      </Tapped>
    ),
  },
  ExpandableLabeledText: {
    short: <ExpandableLabeledText title="Nội dung: " content="N/A" />,
    'very long text': <ExpandableLabeledText title="Nội dung: " content={longText.repeat(3)} maxLines={3} />,
    opened: (
      <Tapped>
        <ExpandableLabeledText title="Nội dung: " content={longText.repeat(3)} />
      </Tapped>
    ),
  },
}

function Opinions() {
  const [reloads, setReloads] = useState(0)
  const reload = <IconButton icon={RefreshCw} label="Tải lại" onClick={() => setReloads(reloads + 1)} />
  return (
    // Only every second reload changes the content, so that people can see both cases.
    <ExpandableSection title="Ý kiến" trailing={reload} contentKey={Math.ceil((reloads + 1) / 2)}>
      <NumberedRow number={reloads}>Đồng ý</NumberedRow>
    </ExpandableSection>
  )
}

function Receivers({ title = 'Người nhận', initiallyExpanded = true, ...settings }: ReceiversProps) {
  const list = useController(
    () => listOf({ pageSize: 10, ...settings }),
    (list) => list.load('Nguyễn Thị Ánh'),
  )
  return (
    <CollapsibleSection title={title} list={list} initiallyExpanded={initiallyExpanded}>
      {({ id }) => <NumberedRow number={id}>Nguyễn Thị Ánh</NumberedRow>}
    </CollapsibleSection>
  )
}

interface ReceiversProps extends Settings {
  title?: string
  initiallyExpanded?: boolean
}

function RenewedReceivers() {
  const list = useController(
    () => {
      let asked = 0
      return new PagedList<number>({
        idOf: (id) => id,
        pageSize: 10,
        load: async ({ page, size }) => {
          if (++asked === 2) throw new Error('Lost')
          return { rows: Array.from({ length: size }, (_, index) => page * size + index + 1), total: 30 }
        },
      })
    },
    (list) => list.load(),
  )
  return (
    <>
      <IconButton icon={RefreshCw} label="Làm mới" onClick={() => list.refresh()} />
      <CollapsibleSection title="Người nhận" list={list} initiallyExpanded>
        {(id) => <NumberedRow number={id}>Nguyễn Thị Ánh</NumberedRow>}
      </CollapsibleSection>
    </>
  )
}

function Parts() {
  const [parts] = useState(() => ({
    short: namesOf(25),
    closed: namesOf(3),
    empty: namesOf(0),
    lost: new Loaded<string>(() => new Promise((_, fail) => setTimeout(fail, 100, new Error('Lost')))),
  }))
  const draw = (name: string, index: number) => <NumberedRow number={index + 1}>{name}</NumberedRow>
  return (
    <DetailSections
      sections={[
        listSection({ title: 'user_sign', icon: Paperclip, list: parts.short, isShort: true, draw }),
        listSection({ title: 'unit', list: parts.closed, count: 3, isClosed: true, draw }),
        listSection({ title: 'note', list: parts.empty, draw }),
        section({ title: 'location', loaded: parts.lost, count: 1, draw: (text) => text }),
      ]}
    />
  )
}

const namesOf = (count: number) => {
  const rows = Array.from({ length: count }, (_, index) => `Nguyễn Thị Ánh ${index + 1}`)
  return new PagedList<string>({ load: async () => ({ rows, hasMore: false }), idOf: () => null })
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
