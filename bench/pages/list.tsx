import '../../src/ui_kit/look/look.css'
import '../../src/ui_kit/look/base.css'
import './scrollToEnd'
import { createRoot } from 'react-dom/client'
import { Employee } from '../../src/models/UserInfo'
import { PagedList } from '../../src/state/PagedList'
import { PagedListView } from '../../src/ui_kit/lists/PagedListView'
import { followWindow } from '../../src/ui_kit/look/layout'
import { NumberedRow } from '../../src/ui_kit/rows/IconContentRow'

const people = Array.from(
  { length: 10_000 },
  (_, index) =>
    new Employee({
      employeeId: index + 1,
      fullName: 'Bạch An Na',
      organizationName: 'Trung tâm Phân tích nghiệp vụ '.repeat(1 + (index % 3)),
      email: `na.${index}@bank.example`,
    }),
)
const list = new PagedList({
  load: async () => ({ rows: people, hasMore: false }),
  idOf: (person: Employee) => person.employeeId,
})
await list.load()

followWindow()
createRoot(document.getElementById('root') as HTMLElement).render(
  <div style={{ height: '100vh' }}>
    <PagedListView list={list}>
      {(person) => (
        <NumberedRow number={person.employeeId}>
          <h2>{person.fullName}</h2>
          <p>{person.organizationName}</p>
          <button type="button">{person.email}</button>
        </NumberedRow>
      )}
    </PagedListView>
  </div>,
)
