import { useState } from 'react'
import type { SysOrganization } from '../../../src/models/UserInfo'
import type { StaffContact } from '../../../src/services/people/StaffContact'
import { openFilterSheet } from '../../../src/shared/filters/FilterSheet'
import type { ListFilter } from '../../../src/shared/filters/ListFilter'
import { ListWithSearch } from '../../../src/shared/filters/ListWithSearch'
import { ListSearch } from '../../../src/state/ListSearch'
import { navigation } from '../../../src/ui_kit/navigator/NavigationService'
import { showToast } from '../../../src/ui_kit/toasts/toasts'
import { longText } from '../samples'
import type { Group } from '../table'

const nothing = {
  fromDate: new Date(2024, 0, 1),
  toDate: new Date(2024, 1, 29),
  area: 1 as number | null,
  priority: null as number | null,
  status: 2 as number | null,
  group: 1 as number | null,
  sender: null as StaffContact | null,
  unit: null as SysOrganization | null,
}
const options = ['Tín dụng', 'Nhân sự', longText].map((label, index) => ({ id: index + 1, label }))

const filter: ListFilter<typeof nothing> = {
  rows: [
    { label: 'time', kind: 'days', from: 'fromDate', to: 'toDate' },
    { label: 'carry', kind: 'search', key: 'area', options },
    { label: 'priorities', kind: 'list', key: 'priority', options },
    { label: 'status_read', kind: 'radios', key: 'status', options },
    { label: 'documentGroups', kind: 'grid', key: 'group', options },
    { label: 'sender_document', kind: 'person', key: 'sender' },
    { label: 'org_release', kind: 'unit', key: 'unit' },
  ],
  cleared: nothing,
  faultsOf: ({ fromDate, toDate }) => ({
    fromDate: fromDate.getFullYear() !== toDate.getFullYear() && 'max_time_search_document',
  }),
}

const searchWith = (changes: Partial<typeof nothing>) =>
  new ListSearch({
    filter: { ...nothing, ...changes },
    async ask() {
      showToast('Đang tìm kiếm')
      return true
    },
  })

export const filters: Group = {
  FilterSheet: {
    filled: () => openFilterSheet(searchWith({}), filter),
    'wrong days': () => openFilterSheet(searchWith({ fromDate: new Date(2022, 0, 1) }), filter),
  },
  ListWithSearch: {
    'on tablets with its panel': () => void navigation.openPage(() => <Page />),
  },
}

function Page() {
  const [search] = useState(() => searchWith({}))
  return (
    <ListWithSearch
      title="Văn bản"
      hint="Tìm kiếm văn bản"
      search={search}
      filter={() => filter}
      isFiltered
      detail={null}
    >
      {null}
    </ListWithSearch>
  )
}
