import { FilterX } from 'lucide-react'
import { DocumentCancelledView, EmptyDataView, NoResultView } from '../../../src/ui_kit/empty/EmptyDataView'
import { showToast } from '../../../src/ui_kit/toasts/toasts'
import { longText } from '../samples'
import type { Group } from '../table'

export const empty: Group = {
  EmptyDataView: {
    'with a detail': <EmptyDataView message="Danh sách trống" detail="Vui lòng chọn văn bản để thao tác" />,
    'with an action': (
      <EmptyDataView
        message="Không có văn bản phù hợp với bộ lọc"
        action={{ label: 'Xóa bộ lọc', icon: FilterX, run: () => showToast('Đã xóa bộ lọc') }}
      />
    ),
    'very long text': <EmptyDataView message={longText.repeat(3)} />,
  },
  NoResultView: {
    filled: <NoResultView />,
  },
  DocumentCancelledView: {
    filled: <DocumentCancelledView />,
  },
}
