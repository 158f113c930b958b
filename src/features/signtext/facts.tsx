import { formatDateText, formatListDate } from '../../models/dates'
import type { DetailSignModel } from '../../services/sign/DetailSignModel'
import { SignList, SignPart } from '../../services/sign/SignList'
import { ContactLine } from '../../shared/contact/ContactLine'
import { SecurityName } from '../../shared/documents/SecurityName'
import type { Fact } from '../../ui_kit/rows/FactList'
import { TextState, WaitingFor, YesOrNo } from './factValues'
import type { ShownText } from './rules'

/** How many facts are shown: few in the card on tablets, more on the page on phones, and all in the panel. */
export type FactSize = 'card' | 'page' | 'panel'

export function mainFacts(shown: ShownText, size: FactSize): readonly Fact[] {
  const { detail, type, subType } = shown
  const { title, description, receiverPlace, textRequestAddMessage } = detail
  const received = formatListDate(detail.receiveDate)
  const dueDay = formatDateText('dd/MM/yyyy', detail.deadlineTimeAddFile)
  const addedAt = formatDateText('HH:mm dd/MM/yyyy', detail.realTimeAddFile)
  const isToHandle = type !== SignList.submitted && type !== SignList.promulgation
  const hasMore = size !== 'card'
  return [
    hasMore ? { label: 'content', value: description } : { label: 'abstract', value: title },
    { label: 'receive_date', value: received, when: isToHandle && received !== '' },
    { label: 'last_signer', value: detail.signFinalEmp?.fullName },
    { label: 'number_register', value: detail.registerNumberDocument ?? 'N/A' },
    { label: 'from_signer', value: detail.officeSenderNameVof2 },
    { label: 'date_additional', value: dueDay, when: dueDay !== '' },
    { label: 'date_additional_real', value: addedAt, when: addedAt !== '' },
    { label: 'content_additional', value: textRequestAddMessage, when: Boolean(textRequestAddMessage) },
    {
      label: 'waiting_hanlde_by',
      value: <WaitingFor pic={detail.pic} />,
      when: subType === SignPart.comingSoon,
    },
    { label: 'status', value: <TextState {...shown} /> },
    { label: 'channel_code', value: detail.channelCode, when: hasMore },
    { label: 'receive_place', value: receiverPlace, when: hasMore && receiverPlace !== '' },
    ...(size === 'panel' ? creationFacts(detail) : [corpusFact(detail)]),
  ]
}

function creationFacts({ createDate, userInfo, title }: DetailSignModel): readonly Fact[] {
  const { fullName = '', mobilePhone = '', email = '' } = userInfo ?? {}
  const creator = (
    <>
      {fullName}
      {mobilePhone && <ContactLine phone={mobilePhone} email={email} about={title} />}
    </>
  )
  return [
    { label: 'create_date', value: formatDateText('dd/MM/yyyy', createDate) },
    { label: 'person_create', value: creator },
  ]
}

/** The facts that `ClassificationEditor` can change. */
export function classificationFacts(detail: DetailSignModel): readonly Fact[] {
  const { securityType, cvPriorityEntity, cvPriorityReason, reasonSla, priorityId } = detail
  const reason = cvPriorityReason?.name || reasonSla
  return [
    {
      label: 'security',
      value: <SecurityName id={securityType?.stypeId ?? 0} name={securityType?.name ?? ''} />,
    },
    { label: 'priority_level', value: cvPriorityEntity?.name },
    { label: 'priority_reason', value: reason, when: hasReason(priorityId) && reason !== '' },
    { label: 'carry', value: detail.area?.description },
    { label: 'form', value: detail.documentType?.name },
    { label: 'code_document', value: detail.code },
  ]
}

/** The two ordinary priorities need no reason. */
export const hasReason = (priorityId: number) => priorityId !== 1 && priorityId !== 7

export const promulgationFacts = (shown: ShownText): readonly Fact[] => [
  { label: 'unit_promulgate', value: shown.detail.officePublishedNameVof2 },
  { label: 'auto_promulgate', value: <YesOrNo isYes={shown.detail.autoPromulgateText} /> },
  ...outcomeFacts(shown),
  { label: 'type_note_release', value: shown.detail.typeBookPromulgateName ?? 'N/A' },
]

/** Who has promulgated the text or refused to, and in which public collections it is. */
export const outcomeFacts = ({ detail, type }: ShownText): readonly Fact[] => [
  {
    label: detail.state === 4 ? 'person_promulgate' : 'person_cancel_promulgate',
    value: detail.promulgateEmp?.fullName,
    when: type === SignList.promulgation && [4, 6, 7].includes(detail.state),
  },
  corpusFact(detail),
]

const corpusFact = ({ corpusNames }: DetailSignModel): Fact => ({
  label: 'corpus_document',
  value: corpusNames,
  when: corpusNames !== '',
})
