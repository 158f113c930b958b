import '../../src/ui_kit/look/look.css'
import '../../src/ui_kit/look/base.css'
import './scrollToEnd'
import { createRoot } from 'react-dom/client'
import { TextCard } from '../../src/features/signlists/TextCard'
import { DigitalSignModel } from '../../src/services/sign/DigitalSignModel'
import { emptyFilter } from '../../src/services/sign/signListRequest'
import { PagedList } from '../../src/state/PagedList'
import { PagedListView } from '../../src/ui_kit/lists/PagedListView'
import { followWindow } from '../../src/ui_kit/look/layout'

const texts = Array.from(
  { length: 10_000 },
  (_, index) =>
    new DigitalSignModel({
      textId: index + 1,
      title: 'Tờ trình về việc nâng cấp hệ thống ngân hàng lõi '.repeat(1 + (index % 3)),
      priorityId: 1 + (index % 5),
      sendDate: '2024-03-05T14:07:00',
      receiveDate: '2024-03-05T14:07:00',
      officeSenderNameVof2: 'Trung tâm Phân tích nghiệp vụ',
      signatureTypeName: 'Ký duyệt',
      statusRequestAddName: index % 4 === 0 ? 'Chờ bổ sung hồ sơ' : null,
    }),
)
const list = new PagedList({
  load: async () => ({ rows: texts, hasMore: false }),
  idOf: ({ textId }: DigitalSignModel) => textId,
})
await list.load()
const place = { tabId: 1, states: [-10], mediaType: 5, keyword: '', filter: emptyFilter }

followWindow()
createRoot(document.getElementById('root') as HTMLElement).render(
  <div style={{ height: '100vh' }}>
    <PagedListView list={list}>
      {(text) => <TextCard text={text} place={place} onOpen={() => list.select(text)} />}
    </PagedListView>
  </div>,
)
