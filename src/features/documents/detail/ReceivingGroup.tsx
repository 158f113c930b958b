import type { DocumentGroupLine } from '../../../services/documents/DocumentTransfers'
import { useController } from '../../../state/hooks'
import { CollapsibleSection } from '../../../ui_kit/sections/CollapsibleSection'
import type { DocumentPlaces } from './DocumentPlaces'
import { listByTen } from './listByTen'
import { PersonRow } from './moreInfoRows'
import styles from './moreInfoRows.module.css'

/** A group that has received the document. Its first members were loaded with the group. */
export function ReceivingGroup({ places, group, number, subject }: ReceivingGroupProps) {
  const { cvGroupId, cvGroupEntity, members } = group
  const total = members?.totalElements ?? 0
  const list = useController(() => {
    const key = { groupId: cvGroupId ?? 0, documentId: places.document.documentId }
    const list = listByTen((page, signal) => places.documents.getTransferredMembers(page, key, signal))
    const rows = members?.content ?? []
    list.startWith({ rows, total, hasMore: rows.length < total })
    return list
  })
  return (
    <div className={styles.group}>
      <CollapsibleSection title={`${number}. ${cvGroupEntity?.name ?? ''} (${total})`} list={list}>
        {(member) => <PersonRow person={member} subject={subject} />}
      </CollapsibleSection>
    </div>
  )
}

interface ReceivingGroupProps {
  places: DocumentPlaces
  group: DocumentGroupLine
  number: number
  /** The subject of an e-mail to a member. */
  subject: string
}
