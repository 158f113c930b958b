import { useState } from 'react'
import { StaffContact } from '../../../src/services/people/StaffContact'
import { PersonPicker } from '../../../src/shared/people/PersonPicker'
import { OfficerSearchField, PerformerSearchField } from '../../../src/shared/people/StaffSearchField'
import { StaffSuggestionRow } from '../../../src/shared/people/StaffSuggestionRow'
import { UserAvatar } from '../../../src/shared/people/UserAvatar'
import { showToast } from '../../../src/ui_kit/toasts/toasts'
import { longName } from '../samples'
import type { Group } from '../table'
import { typeInto } from '../typeInto'

const ha = new StaffContact({
  staffId: 1,
  fullName: 'Nguyễn Thu Hà',
  loginName: 'ha.nguyen',
  email: 'ha.nguyen@orsa.example',
})
const huyen = new StaffContact({ staffId: 2, fullName: longName, loginName: 'huyen.cong' })
const hung = new StaffContact({
  staffId: 1005,
  fullName: 'Đinh Quang Hùng',
  loginName: 'hung.dinh',
  email: 'hung.dinh@orsa.example',
  sex: 1,
})

export const people: Group = {
  UserAvatar: {
    filled: <UserAvatar size={48} />,
  },
  PersonPicker: {
    empty: <Members />,
    several: <Members start={[ha, hung, huyen]} />,
    'one person': <Members start={[hung]} isSingle />,
    open: typeInto(<Members start={[hung]} />),
  },
  PerformerSearchField: {
    empty: <PerformerSearchField chosen={[]} onSelect={({ fullName }) => showToast(fullName)} />,
    'open, one chosen already': typeInto(
      <PerformerSearchField chosen={[hung]} onSelect={({ fullName }) => showToast(fullName)} />,
      'hung',
    ),
    'nothing found': typeInto(<PerformerSearchField chosen={[]} onSelect={() => {}} />, 'xyz'),
  },
  OfficerSearchField: {
    filled: <Officer start={hung} />,
    wrong: <Officer hasError />,
  },
  StaffSuggestionRow: {
    filled: <StaffSuggestionRow person={ha} />,
    'chosen already': <StaffSuggestionRow person={hung} chosenNote="Đã chọn" />,
    'very long text': <StaffSuggestionRow person={huyen} />,
  },
}

function Members({ start = [], isSingle = false }: { start?: readonly StaffContact[]; isSingle?: boolean }) {
  const [chosen, setChosen] = useState(start)
  return <PersonPicker hint="Thêm thành viên" isSingle={isSingle} chosen={chosen} onChange={setChosen} />
}

function Officer({ start, hasError }: { start?: StaffContact; hasError?: boolean }) {
  const [officer, setOfficer] = useState(start)
  return (
    <OfficerSearchField
      name={officer?.fullName ?? ''}
      hasError={hasError}
      onSelect={setOfficer}
      onClear={() => setOfficer(undefined)}
    />
  )
}
