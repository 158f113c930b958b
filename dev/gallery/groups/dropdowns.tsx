import { useState } from 'react'
import { MissionType } from '../../../src/services/missions/MissionCatalog'
import { MissionTypeFilter } from '../../../src/shared/missions/MissionTypeFilter'
import { SearchableSelectField } from '../../../src/ui_kit/dropdowns/SearchableSelectField'
import { SelectField } from '../../../src/ui_kit/dropdowns/SelectField'
import { LabeledField } from '../../../src/ui_kit/fields/LabeledField'
import { longText } from '../samples'
import type { Group } from '../table'
import { typeInto } from '../typeInto'

const options = [
  { id: 1, label: 'Hà Nội' },
  { id: 2, label: 'Hải Phòng' },
  { id: 3, label: longText },
  { id: -1, label: 'Tất cả' },
]

const provinces = [
  ...['Lào Cai', 'Điện Biên', 'Bắc Ninh', 'Hưng Yên', 'Đà Nẵng', 'An Giang', 'Gia Lai', 'Cần Thơ', 'Bến Tre'],
  ...['Đồng Nai', 'Bình Định', 'Cà Mau', 'Đắk Lắk', 'Bắc Giang', 'Hà Nam', 'Bạc Liêu', 'Bình Dương'],
  ...['Vĩnh Long', 'Tây Ninh', 'Quảng Ngãi'],
].map((label, id) => ({ id, label }))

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
    'open, twenty options': typeInto(<PlaceField places={provinces} start={17} />),
    'nothing found': typeInto(<PlaceField start={2} />, 'Huế'),
  },
  SelectField: {
    'very long text': (
      <LabeledField label="Nơi nhận">
        <SelectField options={options} selectedId={3} onChange={() => {}} />
      </LabeledField>
    ),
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
  places = options,
  start = null,
  ...field
}: {
  places?: typeof options
  start?: number | null
  hasError?: boolean
  disabled?: boolean
}) {
  const [id, setId] = useState(start)
  return (
    <SearchableSelectField
      {...field}
      hint="Nơi nhận"
      options={places}
      selectedId={id}
      onChange={setId}
      onClear={() => setId(null)}
    />
  )
}
