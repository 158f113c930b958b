import { useState } from 'react'
import type { SysOrganization } from '../../../src/models/UserInfo'
import type { StaffContact } from '../../../src/services/people/StaffContact'
import { FilterForm } from '../../../src/shared/filters/FilterForm'
import { FilterPanel } from '../../../src/shared/filters/FilterPanel'
import type { FilterRow } from '../../../src/shared/filters/FilterRow'
import { chooseFilter } from '../../../src/shared/filters/FilterSheet'
import { navigation } from '../../../src/ui_kit/navigator/NavigationService'
import { ListWithDetail } from '../../../src/ui_kit/panes/ListWithDetail'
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

const rows: readonly FilterRow<typeof nothing>[] = [
  {
    label: 'time',
    kind: 'days',
    from: 'fromDate',
    to: 'toDate',
    faultOf: ({ fromDate, toDate }) =>
      fromDate.getFullYear() === toDate.getFullYear() ? null : 'max_time_search_document',
  },
  { label: 'carry', kind: 'search', field: 'area', options },
  { label: 'priorities', kind: 'list', field: 'priority', options },
  { label: 'status_read', kind: 'radios', field: 'status', options },
  { label: 'documentGroups', kind: 'grid', field: 'group', options },
  { label: 'sender_document', kind: 'person', field: 'sender' },
  { label: 'org_release', kind: 'unit', field: 'unit' },
]

export const filters: Group = {
  FilterForm: {
    filled: <Form />,
  },
  FilterSheet: {
    'wrong days': async () => {
      const values = { ...nothing, fromDate: new Date(2022, 0, 1) }
      const filter = await chooseFilter({ rows, values, cleared: nothing })
      if (filter) showToast(`${filter.area}`)
    },
  },
  FilterPanel: {
    'on tablets': () => void navigation.openPage(() => <Panel />),
  },
}

function Form() {
  const [values, setValues] = useState(nothing)
  return (
    <FilterForm rows={rows} values={values} onChange={(changes) => setValues({ ...values, ...changes })} />
  )
}

function Panel() {
  const [isOpen, setOpen] = useState(true)
  const close = () => setOpen(false)
  const panel = { hint: 'Tìm kiếm văn bản', keyword: '', onSearch: close, onCancel: close, onLeave: close }
  return (
    <ListWithDetail
      label="Văn bản"
      detail={null}
      panel={isOpen && <FilterPanel {...panel} rows={rows} values={nothing} />}
    >
      {null}
    </ListWithDetail>
  )
}
