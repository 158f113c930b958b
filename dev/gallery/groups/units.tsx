import { useState } from 'react'
import { SysOrganization } from '../../../src/models/UserInfo'
import { OrganizationSearchField } from '../../../src/shared/units/OrganizationSearchField'
import { chooseUnits } from '../../../src/shared/units/OrganizationSearchSheet'
import { OrganizationTreePicker } from '../../../src/shared/units/OrganizationTreePicker'
import { showToast } from '../../../src/ui_kit/toasts/toasts'
import type { Group } from '../table'
import { typeInto } from '../typeInto'

const office = new SysOrganization({ sysOrganizationId: 23, name: 'Ngân hàng Orsa' })

export const units: Group = {
  OrganizationSearchSheet: {
    'several units': () => ask({ chosen: [office] }),
    'to search by': () => ask({ chosen: [office], isFilter: true }),
    'one unit': () => ask({ chosen: [], isMultiple: false }),
  },
  OrganizationTreePicker: {
    'chosen by a tap': typeInto(<TappedUnit />),
    'a search': typeInto(<TappedUnit />, 'cong nghe'),
    'nothing found': typeInto(<TappedUnit />, 'xyz'),
  },
  OrganizationSearchField: {
    empty: <UnitField />,
    filled: <UnitField start={office} />,
    wrong: <UnitField hasError />,
    open: typeInto(<OrganizationSearchField chosen={[office]} onSelect={tell} />, 'ngan hang'),
  },
}

async function ask(question: Parameters<typeof chooseUnits>[0]) {
  const chosen = await chooseUnits(question)
  if (chosen) showToast(chosen.map(({ name }) => name).join(', ') || 'Đã bỏ lọc')
}

function tell({ name }: SysOrganization) {
  showToast(name)
}

function TappedUnit() {
  const [chosen, setChosen] = useState<readonly SysOrganization[]>([])
  return (
    <div style={{ position: 'absolute', inset: 0, display: 'flex' }}>
      <OrganizationTreePicker selectOnTap chosen={chosen} onChange={setChosen} />
    </div>
  )
}

function UnitField({ start, hasError }: { start?: SysOrganization; hasError?: boolean }) {
  const [unit, setUnit] = useState(start)
  return (
    <OrganizationSearchField
      value={unit?.name ?? ''}
      hasError={hasError}
      onSelect={setUnit}
      onClear={() => setUnit(undefined)}
    />
  )
}
