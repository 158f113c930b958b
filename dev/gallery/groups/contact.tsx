import { ContactCard } from '../../../src/features/contacts/ContactCard'
import { StaffContact } from '../../../src/services/people/StaffContact'
import { ContactActionButtons } from '../../../src/shared/contact/ContactActionButtons'
import { showPeopleInCharge } from '../../../src/shared/contact/PeopleInChargeCard'
import { showToast } from '../../../src/ui_kit/toasts/toasts'
import { longName, longText } from '../samples'
import type { Group } from '../table'

const ha = new StaffContact({
  fullName: 'Nguyễn Thu Hà',
  position: 'Trưởng phòng',
  groupName: 'Phòng Pháp chế',
  email: 'ha.nguyen@orsa.example',
  mobile: '0540001002',
})
const huyen = ha.with({ fullName: longName, position: longText, email: `${longName}@orsa.example` })
const select = () => showToast('Chi tiết')

export const contact: Group = {
  ContactCard: {
    'found by "ha"': <ContactCard contact={ha} keyword="ha" onSelect={select} />,
    'selected, a man': <ContactCard contact={ha.with({ sex: 1 })} isSelected onSelect={select} />,
    'without phone and mail': <ContactCard contact={ha.with({ email: '', mobile: '' })} onSelect={select} />,
    'very long text': <ContactCard contact={huyen} onSelect={select} />,
  },
  ContactActionButtons: {
    filled: <ContactActionButtons phone={ha.mobile} email={ha.email} subject="Tờ trình 12/2024" />,
    'across the row': (
      <ContactActionButtons phone={ha.mobile} email={ha.email} subject="Tờ trình 12/2024" isSpread />
    ),
    'without a subject': <ContactActionButtons phone={ha.mobile} email={ha.email} subject="" />,
  },
  PeopleInChargeCard: {
    'of a step': () => showPeopleInCharge({ type: 1, ids: [3, 4, 40, 41] }),
    'of a document': () => showPeopleInCharge({ type: 0, ids: [1002] }),
    'twenty people': () =>
      showPeopleInCharge({ type: 1, ids: Array.from({ length: 20 }, (_, index) => index) }),
    'nobody there': () => showPeopleInCharge({ type: 0, ids: [] }),
  },
}
