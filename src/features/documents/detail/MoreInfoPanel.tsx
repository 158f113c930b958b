import { useState } from 'react'
import { UserInfo } from '../../../models/UserInfo'
import { DocumentRepository } from '../../../services/documents/DocumentRepository'
import type { AttachedDocument, DocumentGroupLine } from '../../../services/documents/DocumentTransfers'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import { showBaseDocument } from './BaseDocument'
import type { ShownDocument } from './facts'
import { InfoSection } from './InfoSection'
import { tenOfAll } from './listByTen'
import styles from './MoreInfoPanel.module.css'
import { BaseDocumentRow, PersonRow, UnitRow } from './moreInfoRows'
import { ReceivingGroup } from './ReceivingGroup'
import { isSentToReader, keyOf } from './rules'
import { showPageOrDialog } from './showPageOrDialog'

export const showMoreInfo = (shown: ShownDocument) =>
  showPageOrDialog('more_information', <MoreInfoPanel {...shown} />)

/** Where a document came from, and where it went. */
function MoreInfoPanel({ detail, opened }: ShownDocument) {
  const t = useTexts()
  const [documents] = useState(() => new DocumentRepository())
  const key = keyOf(opened)
  const { documentId } = key
  const isSent = isSentToReader(detail, opened)
  const subject = `${t('about_doc')} "${detail.title}"`

  return (
    <div className={styles.sections}>
      <InfoSection
        title="base_document"
        load={tenOfAll<AttachedDocument>((signal) => documents.getAttachedDocuments(documentId, signal))}
      >
        {(base, index) => (
          <BaseDocumentRow
            base={base}
            number={index + 1}
            onOpen={() =>
              showBaseDocument({
                documentId: base.documentEntity.documentId,
                referringDocumentId: documentId,
              })
            }
          />
        )}
      </InfoSection>
      {(key.staffIdVof2 !== 0 || (opened.report && isSent)) && (
        <InfoSection
          title="list_user_receiver_together"
          load={(page, signal) => documents.getForwarders(page, key, signal)}
        >
          {({ fullName, userDTO, receiverDate }) => {
            const person = userDTO ?? new UserInfo({ gender: 2 })
            return <PersonRow person={person.with({ fullName })} date={receiverDate} subject={subject} />
          }}
        </InfoSection>
      )}
      {isSent && (
        <InfoSection
          title="list_document_receiver"
          load={(page, signal) => documents.getDocumentReceivers(page, documentId, signal)}
        >
          {({ userDTO, receiveDate }) => <PersonRow person={userDTO} date={receiveDate} subject={subject} />}
        </InfoSection>
      )}
      {isSent && (
        <InfoSection
          title="list_group_received_document"
          load={tenOfAll<DocumentGroupLine>(
            async (signal) => (await documents.getTransferredGroups(documentId, signal)).rows,
          )}
        >
          {(group, index) => (
            <ReceivingGroup {...{ group, documentId, documents, subject }} number={index + 1} />
          )}
        </InfoSection>
      )}
      <InfoSection
        title="list_unit_transfered"
        load={(page, signal) => documents.getTransferredOrgs(page, documentId, signal)}
      >
        {(unit, index) => <UnitRow unit={unit} number={index + 1} />}
      </InfoSection>
    </div>
  )
}
