import { UserInfo } from '../../../models/UserInfo'
import { useController } from '../../../state/hooks'
import { openPageOrDialog } from '../../../ui_kit/dialogs/openPageOrDialog'
import { DetailSections, listSection } from '../../../ui_kit/sections/DetailSections'
import { translate, useTexts } from '../../../ui_kit/texts/LanguageController'
import { showBaseDocument } from './BaseDocument'
import { DocumentPlaces } from './DocumentPlaces'
import type { ShownDocument } from './facts'
import styles from './MoreInfoPanel.module.css'
import { BaseDocumentRow, PersonRow, UnitRow } from './moreInfoRows'
import { ReceivingGroup } from './ReceivingGroup'
import { isSentToReader, keyOf } from './rules'

export const showMoreInfo = (shown: ShownDocument) =>
  openPageOrDialog(translate('more_information'), () => <MoreInfoPanel {...shown} />, {
    width: '60%',
    height: '70%',
  })

function MoreInfoPanel({ detail, opened }: ShownDocument) {
  const t = useTexts()
  const places = useController(() => new DocumentPlaces(keyOf(opened)))
  const { documentId, staffIdVof2 } = places.document
  const isSent = isSentToReader(detail, opened)
  const subject = `${t('about_doc')} "${detail.title}"`

  return (
    <div className={styles.panel}>
      <DetailSections
        sections={[
          listSection({
            title: 'base_document',
            isClosed: true,
            list: places.bases,
            draw: (base, index) => (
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
            ),
          }),
          listSection({
            title: 'list_user_receiver_together',
            when: staffIdVof2 !== 0 || (opened.report !== undefined && isSent),
            isClosed: true,
            list: places.forwarders,
            draw({ fullName, userDTO, receiverDate }) {
              const person = userDTO ?? new UserInfo({ gender: 2 })
              return <PersonRow person={person.with({ fullName })} date={receiverDate} subject={subject} />
            },
          }),
          listSection({
            title: 'list_document_receiver',
            when: isSent,
            isClosed: true,
            list: places.receivers,
            draw: ({ userDTO, receiveDate }) => (
              <PersonRow person={userDTO} date={receiveDate} subject={subject} />
            ),
          }),
          listSection({
            title: 'list_group_received_document',
            when: isSent,
            isClosed: true,
            list: places.groups,
            draw: (group, index) => (
              <ReceivingGroup
                key={group.cvGroupId}
                places={places}
                group={group}
                subject={subject}
                number={index + 1}
              />
            ),
          }),
          listSection({
            title: 'list_unit_transfered',
            isClosed: true,
            list: places.units,
            draw: (unit, index) => <UnitRow unit={unit} number={index + 1} />,
          }),
        ]}
      />
    </div>
  )
}
