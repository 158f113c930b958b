import { useState } from 'react'
import { MissionType } from '../../../src/services/missions/MissionCatalog'
import { MissionTypeFilter } from '../../../src/shared/missions/MissionTypeFilter'
import { SearchableSelectField } from '../../../src/ui_kit/dropdowns/SearchableSelectField'
import { longText } from '../samples'
import type { Group } from '../table'
import { typeInto } from '../typeInto'

const options = [
  { id: 1, label: 'Hà Nội' },
  { id: 2, label: 'Hải Phòng' },
  { id: 3, label: longText },
  { id: -1, label: 'Tất cả' },
]

const missionTypes = ['Nghị quyết Hội đồng Quản trị', 'Kết luận giao ban', longText].map(
  (name, index) => new MissionType({ missionTypeId: index + 1, name }),
)

export const dropdowns: Group = {
  SearchableSelectField: {
    empty: <PlaceField />,
    filled: <PlaceField start={1} />,
    wrong: <PlaceField hasError />,
    disabled: <PlaceField start={2} disabled />,
    'very long text': <PlaceField start={3} />,
    open: typeInto(<PlaceField start={2} />),
    'nothing found': typeInto(<PlaceField start={2} />, 'Huế'),
  },
  MissionTypeFilter: {
    empty: <MissionTypes chosen={[]} />,
    'very long text': <MissionTypes chosen={missionTypes} />,
  },
}

function MissionTypes({ chosen }: { chosen: readonly MissionType[] }) {
  const [types, setTypes] = useState(chosen)
  return <MissionTypeFilter allTypes={missionTypes} chosenTypes={types} onChange={setTypes} />
}

function PlaceField({
  start = null,
  ...field
}: {
  start?: number | null
  hasError?: boolean
  disabled?: boolean
}) {
  const [id, setId] = useState(start)
  return (
    <SearchableSelectField
      {...field}
      hint="Nơi nhận"
      options={options}
      selectedId={id}
      onChange={setId}
      onClear={() => setId(null)}
    />
  )
}
