import { daysAgo, formatDate, parseDateText } from './dates'
import { parseInOrder } from './parseInOrder'
import {
  child,
  cutInt,
  type Field,
  flag,
  int,
  laterChild,
  list,
  map,
  optional,
  type RecordType,
  record,
  required,
  text,
  unwritten,
} from './record'

// In these options, `isDefault` marks the one that is chosen at first. To find an option, compare its id: `equals` also
// compares `isDefault`.

export class IdNameOption extends record('IdNameOption', {
  id: int(-1),
  name: text(),
  isDefault: flag(),
}) {}

export class GroupOption extends record('GroupOption', {
  id: optional(int()),
  name: optional(text()),
  isDefault: optional(int()),
}) {}

export class UnitOption extends record('UnitOption', {
  sysOrganizationId: int(-1),
  pathName: text(),
  isDefault: flag(),
}) {
  /** The services expect other keys than they send. */
  override toJson() {
    return { orgId: this.sysOrganizationId, name: this.pathName, isDefault: this.isDefault }
  }
}

export class DocumentPriority extends record('DocumentPriority', {
  priorityId: int(),
  priorityName: text(),
  name: text(),
  isDefault: flag(),
}) {}

export class DocumentStateOption extends record('DocumentStateOption', {
  /** [-1] means all states. */
  states: { ...list(int()), initial: [-1] },
  mediaType: optional(int()),
  stateName: text(),
  isDefault: flag(),
  currentDataSearch: laterChild((): RecordType<DocumentFilterCatalog> => DocumentFilterCatalog),
}) {}

export class DocumentType extends record(
  'DocumentType',
  {
    isDefault: flag(),
    typeId: cutInt(),
    name: text(),
    description: text(),
    isLaw: cutInt(),
    isProcess: cutInt(),
    orderNumber: text(),
    abbreviate: text(),
    isActive: cutInt(),
  },
  {
    prints: ['typeId', 'name', 'description', 'isLaw', 'isProcess', 'orderNumber', 'abbreviate', 'isActive'],
  },
) {}

export class Area extends record(
  'Area',
  { isDefault: flag(), areaId: cutInt(), name: text(), description: text() },
  { prints: ['areaId', 'name', 'description'] },
) {}

export class SecurityType extends record(
  'SecurityType',
  { stypeId: cutInt(), name: text() },
  { prints: ['stypeId', 'name'] },
) {}

export class CvPriorityReason extends record(
  'CvPriorityReason',
  { reasonId: required(int()), priorityId: required(int()), name: required(text()) },
  { prints: ['reasonId', 'name', 'priorityId'] },
) {}

/**
 * The choices for the filter of a list of documents or texts to sign, and its present values. Make copies with `with`:
 * writing and reading a catalogue as JSON loses the receiver places and the units.
 */
export class DocumentFilterCatalog extends record(
  'DocumentFilterCatalog',
  {
    priorities: list(child(DocumentPriority)),
    states: list(child(DocumentStateOption)),
    documentTypes: list(child(DocumentType)),
    areas: list(child(Area)),
    /** The names of the assistants by their ids, in the order in which screens show them. */
    listAssistant: map(text()),
    listOfficerCharge: list(child(IdNameOption)),
    listPersonInCharge: list(child(IdNameOption)),
    fromDate: day(() => daysAgo(89)),
    toDate: day(() => daysAgo(-1)),
    keyWord: text(),
    organGroups: list(child(GroupOption)),
    importantMark: optional(int()),
    cvPriorityReasonDto: list(child(CvPriorityReason)),
    securityTypes: list(child(SecurityType)),
    textGroups: list(child(GroupOption)),
    vhrOrgDTOList: list(child(UnitOption)),
    receiverPlaces: unwritten(list(text())),
  },
  { parse: parseInOrder, prepare: withPeople },
) {}

/** One of the person's tabs with texts to sign. */
export class UserTab extends record('UserTab', {
  id: int(),
  name: text(),
  stateList: list(child(DocumentStateOption)),
  conditionSearch: child(DocumentFilterCatalog),
}) {}

/** A day as "dd/MM/yyyy". If the text has another form, today is written instead. */
function day(initial: () => Date): Field<string> {
  return {
    ...text(),
    initially: () => formatDate('dd/MM/yyyy', initial()),
    write: (value) => formatDate('dd/MM/yyyy', parseDateText(value) ?? new Date()),
  }
}

/** Fills in missing lists of people: first the option for everybody, then the assistants. */
function withPeople(json: Record<string, unknown>) {
  if (json.listPersonInCharge && json.listOfficerCharge) return json
  const assistants = map(text()).read(json.listAssistant ?? {}, 'DocumentFilterCatalog.listAssistant')
  const people = [
    { id: -1, name: 'Tất cả', isDefault: true },
    ...[...assistants].map(([id, name]) => ({ id: wholeNumber(id), name })),
  ]
  return {
    ...json,
    listPersonInCharge: json.listPersonInCharge ?? people,
    listOfficerCharge: json.listOfficerCharge ?? people,
  }
}

/** Converts an id to a number. Any other string stays a string, so that reading it as an id fails. */
const wholeNumber = (text: string) => (/^-?\d+$/.test(text) ? Number(text) : text)
