import type { DocumentListController } from '../../shared/documents/DocumentListController'
import { useControllerState } from '../../state/hooks'
import { NamedScreen } from '../../ui_kit/navigator/NamedScreen'
import { ChosenRow } from '../../ui_kit/panes/ChosenRow'
import { documentToOpen } from './rules'

/** Shows the chosen document beside the list, on tablets. */
export function DocumentDetailPane({ list }: { list: DocumentListController }) {
  const { documentTypeId } = useControllerState(list)
  return (
    <ChosenRow list={list.documents}>
      {(document) => (
        <NamedScreen
          // The key needs all three ids, because the same document may be in several tabs, and twice in one.
          key={`${documentTypeId} ${document.documentInStaffId} ${document.documentId}`}
          name="detail_document"
          args={documentToOpen(document, documentTypeId)}
          close={(isDeleted) => isDeleted && list.documentDeleted(document.documentInStaffId)}
        />
      )}
    </ChosenRow>
  )
}
