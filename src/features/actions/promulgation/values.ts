import { addDays, isBefore, startOfDay } from 'date-fns'
import type { DocumentFilterCatalog } from '../../../models/DocumentFilterCatalog'
import { bankNow, formatDayBound } from '../../../models/dates'
import { SysOrganization } from '../../../models/UserInfo'
import { type DocumentBook, PromulgateInfo } from '../../../services/documents/PromulgateInfo'
import type { DetailSignModel } from '../../../services/sign/DetailSignModel'
import type { LevelBookMapping } from '../../../services/sign/LevelBookMapping'
import { type Faults, isBlank } from '../../../shared/forms/faults'

/** The input of the promulgation form. A number is null while nothing is chosen. */
export interface PromulgationValues {
  readonly summary: string
  readonly content: string
  readonly areaId: number | null
  readonly priorityId: number | null
  readonly securityId: number | null
  readonly typeId: number | null
  readonly registerNumber: string
  /** "16/QĐ-": the register number, and the abbreviation of the document's type. */
  readonly symbol: string
  readonly kind: number | null
  readonly releaseId: number | null
  readonly corpus: readonly SysOrganization[]
  /** The unit in whose book the document is entered. `arrivalNumber` is its number in that book. */
  readonly bookId: number | null
  readonly arrivalNumber: string
  readonly receivePlace: string | null
  readonly validFrom: Date | null
  readonly expiry: Date | null
  readonly issued: Date
  readonly arrival: Date
  readonly deadline: Date
  readonly copiesPlace: string
  readonly copies: string
  readonly sender: SysOrganization | null
  readonly opinion: string
}

export interface PromulgationFacts {
  readonly text: DetailSignModel
  readonly catalog: DocumentFilterCatalog
  readonly books: readonly DocumentBook[]
  readonly releases: readonly LevelBookMapping[]
  /** The units whose public collections will contain the document. */
  readonly corpus: readonly SysOrganization[]
  /** The values that the service proposes. */
  readonly info: PromulgateInfo | null
  /** Whether the person enters documents in the book of a unit. */
  readonly keepsBook: boolean
}

export const Kind = { sent: 0, received: 1, public: 3, releasedOutside: 4 } as const

export function startingValues(facts: PromulgationFacts, now = bankNow()): PromulgationValues {
  const { text, books, corpus, info, keepsBook } = facts
  const own = books.find(({ sysOrganizationId }) => sysOrganizationId === text.officePublishedIdVof2)
  const book = (keepsBook && (own ?? books[0])) || null
  const number = `${text.registerNumberDocument ?? info?.registerNumber ?? 0}`
  const values: PromulgationValues = {
    summary: info?.title ?? '',
    content: info?.description ?? '',
    areaId: info?.areaId ?? null,
    priorityId: info && (usualPriorities[info.priorityId ?? 0] ?? 1),
    securityId: info && text.sTypeId,
    typeId: info?.typeId ?? null,
    registerNumber: info ? number : '',
    symbol: info ? `${number}/${text.code}` : '',
    kind: info && text.mediaType,
    releaseId: null,
    corpus,
    bookId: book?.sysOrganizationId ?? null,
    arrivalNumber: book ? `${book.incomingNumber}` : '',
    receivePlace: info ? text.receiverPlace : '',
    validFrom: now,
    expiry: null,
    issued: now,
    arrival: now,
    deadline: addDays(now, 3),
    copiesPlace: '',
    copies: '',
    sender:
      info &&
      new SysOrganization({
        sysOrganizationId: text.officeSenderIdVof2,
        name: text.officeSenderNameVof2,
      }),
    opinion: '',
  }
  // Without `info` no kind is chosen yet. Then the form shows no releases, so none is chosen.
  return { ...values, releaseId: (info && text.typeBookPromulgateId) ?? onlyRelease(values, facts) }
}

/** The priority that the form proposes, by the priority of the text. By default it is 1. */
const usualPriorities: Readonly<Record<number, number>> = { 5: 4, 6: 2 }

/** Returns the values after a change, and adapts the fields that depend on it. */
export function withChange(
  values: PromulgationValues,
  change: Partial<PromulgationValues>,
  facts: PromulgationFacts,
): PromulgationValues {
  const next = { ...values, ...change }
  // Each security level has its own register numbers. `PromulgationController` loads the new one.
  if ('securityId' in change) next.registerNumber = ''
  if ('securityId' in change || 'registerNumber' in change || 'typeId' in change) {
    next.symbol = symbolOf(next, facts)
  }
  if ('securityId' in change || 'kind' in change) next.releaseId = onlyRelease(next, facts)
  if ('bookId' in change) next.arrivalNumber = `${bookOf(next, facts)?.incomingNumber ?? 0}`
  return next
}

function symbolOf({ registerNumber, typeId }: PromulgationValues, { catalog }: PromulgationFacts) {
  const type = catalog.documentTypes.find((each) => each.typeId === typeId)
  return registerNumber && type ? `${registerNumber}/${type.abbreviate}-` : registerNumber
}

const bookOf = ({ bookId }: PromulgationValues, { books }: PromulgationFacts) =>
  books.find(({ sysOrganizationId }) => sysOrganizationId === bookId)

/** Returns the releases to choose from, for this kind of document and this security level. */
export function releasesFor({ kind, securityId }: PromulgationValues, { releases, text }: PromulgationFacts) {
  if (kind === null || securityId === null) return []
  const usual = releases.filter(({ mediaType, securityType, isArrive }) =>
    kind === Kind.received || kind === Kind.public
      ? isArrive === kind
      : mediaType === kind && securityType === securityId,
  )
  // Add the text's own release if the service doesn't list it.
  const { typeBookPromulgateId: own, mediaType, sTypeId } = text
  const hasOwn = own !== null && kind === mediaType && securityId === sTypeId
  return hasOwn && usual.every((each) => each.typeBookPromulgateId !== own) ? [...usual, text] : usual
}

function onlyRelease(values: PromulgationValues, facts: PromulgationFacts) {
  const [first, ...others] = releasesFor(values, facts)
  return (others.length === 0 && first?.typeBookPromulgateId) || null
}

export const hasArrivalNumber = ({ kind, bookId }: PromulgationValues, { keepsBook }: PromulgationFacts) =>
  kind === Kind.received && keepsBook && bookId !== null

/** Returns what is wrong with the input. If no release is chosen, nothing else is reported. */
export function faultsOf(
  values: PromulgationValues,
  { keepsBook }: PromulgationFacts,
): Faults<PromulgationValues> {
  const { releaseId, kind, bookId, validFrom, expiry } = values
  if (releaseId === null) return { releaseId: 'type_note_release_not_empty' }
  const hasArrived = kind === Kind.received && keepsBook
  return {
    summary: isBlank(values.summary) && 'summary_not_empty',
    content: isBlank(values.content) && 'content_not_empty',
    registerNumber: isBlank(values.registerNumber) && 'number_register_not_empty',
    symbol: isBlank(values.symbol) && 'number_symbol_not_empty',
    corpus: kind === Kind.public && values.corpus.length === 0 && 'org_corpus_not_empty',
    receivePlace:
      kind === Kind.releasedOutside && isBlank(values.receivePlace ?? '') && 'receive_place_not_empty',
    arrivalNumber:
      hasArrived && bookId !== null && isBlank(values.arrivalNumber) && 'number_arrive_not_empty',
    bookId: hasArrived && bookId === null && 'text_book_not_empty',
    sender: values.sender === null && 'org_send_not_empty',
    expiry:
      validFrom !== null &&
      expiry !== null &&
      isBefore(startOfDay(expiry), startOfDay(validFrom)) &&
      'date_expire_fail',
  }
}

export function promulgationOf(values: PromulgationValues, facts: PromulgationFacts) {
  const { text, info, keepsBook } = facts
  const day = (date: Date | null) => date && formatDayBound(date)
  const whole = (digits: string) => (digits ? Number(digits) : null)
  return new PromulgateInfo({
    textId: text.textId,
    title: values.summary.replace(/\s+/g, ' ').trim(),
    ledgerOrgId: keepsBook ? values.bookId : null,
    incomingNumber: hasArrivalNumber(values, facts) ? whole(values.arrivalNumber) : null,
    description: values.content,
    registerNumber: values.registerNumber,
    priorityId: values.priorityId,
    cvPriorityReasonId: info?.cvPriorityReasonId ?? null,
    code: values.symbol,
    typeId: values.typeId,
    sTypeId: values.securityId,
    areaId: values.areaId,
    isArrive: values.kind,
    sendingAgencyId: values.sender?.sysOrganizationId ?? 0,
    promulgateDate: day(values.issued),
    expirationDate: day(values.expiry),
    effectiveDate: day(values.validFrom),
    receiveDate: day(values.arrival),
    deadlineDate: day(values.deadline),
    keepCopyPlace: values.copiesPlace,
    receivedPlace: (values.receivePlace ?? '').trim(),
    numberOfCopy: whole(values.copies),
    listPublicCorpusId:
      values.kind === Kind.public ? values.corpus.map(({ sysOrganizationId }) => sysOrganizationId) : null,
    opinionPromulgate: values.opinion.trim(),
    typeBookPromulgateId: values.releaseId,
  })
}
