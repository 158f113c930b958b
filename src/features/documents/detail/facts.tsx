import { formatShortDate } from '../../../models/dates'
import type { DocumentDetail } from '../../../services/documents/DocumentDetail'
import { DocumentTab } from '../../../services/documents/DocumentTab'
import type { DocumentToOpen } from '../../../shared/documents/DocumentToOpen'
import { SecurityName } from '../../../shared/documents/SecurityName'
import type { Layout } from '../../../ui_kit/look/layout'
import type { Fact } from '../../../ui_kit/rows/FactList'
import { PersonLink, Sender, SubmissionNumber } from './factValues'

/** All facts about a document, in their order. The main ones are also on its summary. */
export function factsOf({ detail, opened }: ShownDocument, layout: Layout): readonly DocumentFact[] {
  const isTablet = layout === 'tablet'
  const isOwnEntry = opened.documentTypeId !== DocumentTab.transferred
  const { textId, receiveDate, receivedPlace, corpusNames, createdDate } = detail

  const corpus = {
    label: 'corpus_document',
    value: corpusNames,
    isMain: true,
    when: corpusNames !== '',
  } as const
  const register = { label: 'type_note_release', value: detail.typeBookPromulgateName ?? 'N/A' } as const
  const created = { label: 'create_date', value: createdDate ? formatShortDate(createdDate) : 'N/A' } as const
  const reply = { label: 'reply_number_document', value: detail.responseToCode ?? 'N/A' } as const

  return [
    { label: 'id_document_submit', value: <SubmissionNumber textId={textId} />, isMain: true },
    { label: isTablet ? 'abstract' : 'content', value: detail.content, isMain: true },
    { label: 'num_symbol_document', value: detail.code, isMain: true },
    {
      label: 'receive_date',
      value: formatShortDate(receiveDate),
      isMain: true,
      when: isOwnEntry && receiveDate !== '',
    },
    {
      label: 'signer_promulage',
      value: <PersonLink id={detail.signerId} name={detail.signer} />,
      isMain: true,
    },
    { label: 'opinion_received_document', value: detail.receiverComment, isMain: true },
    { label: 'receive_place', value: receivedPlace, when: receivedPlace !== '' },
    { label: 'opinion_content', value: opened.report?.comment || 'N/A', when: opened.report !== undefined },
    { label: 'security', value: <SecurityName id={detail.stypeId} name={detail.securityName} /> },
    { label: 'sender_document', value: <Sender detail={detail} /> },
    { label: 'carry', value: detail.areaName },
    { label: 'issuing_unit', value: detail.builtGroupInfo.pathName },
    ...(isTablet ? [register, reply, corpus, created] : [corpus, register, created, reply]),
  ]
}

export interface ShownDocument {
  readonly detail: DocumentDetail
  /** Names the tab or report from which the document was opened. */
  readonly opened: DocumentToOpen
}

interface DocumentFact extends Fact {
  /** Whether the fact is also on the summary. */
  readonly isMain?: boolean
}
