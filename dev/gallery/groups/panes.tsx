import { useState } from 'react'
import { PrimaryButton } from '../../../src/ui_kit/buttons/PrimaryButton'
import { EmptyDataView } from '../../../src/ui_kit/empty/EmptyDataView'
import { navigation } from '../../../src/ui_kit/navigator/NavigationService'
import { ListWithDetail, PanelOverList } from '../../../src/ui_kit/panes/ListWithDetail'
import { ListHeader } from '../../../src/ui_kit/search/ListHeader'
import { SearchBar } from '../../../src/ui_kit/search/SearchBar'
import { ChoiceStrip } from '../../../src/ui_kit/tabs/ChoiceStrip'
import { showToast } from '../../../src/ui_kit/toasts/toasts'
import { longText } from '../samples'
import type { Group } from '../table'

export const panes: Group = {
  ListWithDetail: {
    filled: () => void navigation.openPage(() => <Texts />),
    'with a panel on tablets': () => void navigation.openPage(() => <Texts startsOpen />),
  },
  SearchBar: {
    filled: <Search />,
  },
  ListHeader: {
    filled: <Search title="Văn bản" start={longText} isFiltered />,
  },
  ChoiceStrip: {
    tabs: <Strip look="tabs" />,
    chips: <Strip look="chips" />,
    'chips at rest': <Strip look="chips" isResting />,
    grid: <Strip look="grid" />,
  },
}

function Texts({ startsOpen = false }) {
  const [isOpen, setOpen] = useState(startsOpen)
  return (
    <ListWithDetail
      label="Văn bản"
      detail={<EmptyDataView message="Chưa chọn văn bản" />}
      panel={
        isOpen && (
          <PanelOverList label="Bộ lọc" onLeave={() => setOpen(false)}>
            <PrimaryButton onClick={() => setOpen(false)}>Tìm kiếm</PrimaryButton>
          </PanelOverList>
        )
      }
    >
      <Search title="Văn bản" onFilter={() => setOpen(true)} />
      <Strip look="tabs" />
      <Strip look="chips" />
    </ListWithDetail>
  )
}

function Search({ title, start = '', isFiltered = false, onFilter = () => {} }: SearchProps) {
  const [text, setText] = useState(start)
  const events = { onChange: setText, onSearch: showToast, onFilter }
  const bar = { hint: 'Tìm kiếm văn bản', value: text, isFiltered, ...events }
  return title ? <ListHeader title={title} {...bar} /> : <SearchBar {...bar} />
}

interface SearchProps {
  title?: string
  start?: string
  isFiltered?: boolean
  onFilter?(): void
}

function Strip({ look, isResting }: { look: 'tabs' | 'chips' | 'grid'; isResting?: boolean }) {
  const [chosenId, setChosen] = useState(2)
  const names = ['Chờ duyệt', 'Chờ ký', 'Đã ký', 'Bị từ chối', 'Chờ ban hành văn bản ra ngoài']
  const choices = names.map((label, id) => ({ id, label, total: id % 2 === 0 ? id * 60 : undefined }))
  return (
    <ChoiceStrip
      look={look}
      label={`Danh sách: ${look}`}
      choices={choices}
      chosenId={chosenId}
      isResting={isResting}
      onChoose={setChosen}
    />
  )
}
