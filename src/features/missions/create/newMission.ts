import { addDays, startOfDay } from 'date-fns'
import { bankNow, formatDate, formatDayBound } from '../../../models/dates'
import { UserRoles } from '../../../models/enumerations'
import type { SysOrganization, UserInfo } from '../../../models/UserInfo'
import type { ReceivedDocument } from '../../../services/documents/ReceivedDocument'
import type { CommentFile } from '../../../services/files/CommentFile'
import type { MissionCreateCatalog } from '../../../services/missions/MissionCreateCatalog'
import type { MissionCreateRequest, MissionDetailItem } from '../../../services/missions/MissionCreateRequest'
import { StaffContact } from '../../../services/people/StaffContact'
import { type Faults, firstOf } from '../../../shared/forms/faults'

export interface NewMission {
  readonly assignUnit: SysOrganization | null
  /** The id of the employee who assigns the mission. */
  readonly assigner: number | null
  /** How often the performers report: a key of the catalogue. */
  readonly reportType: string | null
  // The day on which the performers report. Only the value for this `reportType` is set.
  readonly weekday: string | null
  readonly monthDay: number | null
  readonly quarterStart: Date | null
  readonly reportDay: Date | null
  readonly leadLevel: number | null
  readonly reportEndDate: Date | null
  readonly isTransferred: boolean
  readonly originDocuments: readonly ReceivedDocument[]
  readonly otherOrigin: string
  /** Whether people have typed in `otherOrigin`, even if it is empty again. */
  readonly hasOtherOrigin: boolean
  readonly originFiles: readonly CommentFile[]
  readonly uploadedFiles: readonly CommentFile[]
  readonly items: readonly NewItem[]
}

/** One of the things to be done in a mission. */
export interface NewItem {
  readonly localId: number
  readonly content: string
  readonly timeDelivery: Date
  readonly deadline: Date
  readonly missionType: number | null
  readonly unitProcess: readonly SysOrganization[]
  readonly officerProcess: readonly StaffContact[]
  readonly unitCombination: readonly SysOrganization[]
  readonly listDocumentRef: readonly ReceivedDocument[]
  readonly officerInCharge: StaffContact | null
  readonly reportWithDoc: number | null
  readonly recordDelivery: string
  readonly missionGroup: number | null
  readonly levelImportant: number | null
  readonly target: string
  readonly missionStyle: number | null
  readonly result: string
}

export interface NewMissionFacts {
  readonly catalog: MissionCreateCatalog
  /** The people who may assign missions for the person's own unit. */
  readonly managers: readonly UserInfo[]
  readonly user: UserInfo
  /** The document for which the mission is created, if there is one. */
  readonly document: ReceivedDocument | undefined
}

export function newMission(facts: NewMissionFacts): NewMission {
  const { catalog, managers, document } = facts
  const proposed = catalog.userDTO?.username
  const assigner = managers.find(({ username }) => username !== '' && username === proposed)
  const empty: NewMission = {
    assignUnit: catalog.vhrOrgDTO,
    assigner: assigner?.employeeId ?? null,
    reportType: null,
    ...noTime,
    leadLevel: null,
    reportEndDate: null,
    isTransferred: true,
    originDocuments: document ? [document] : [],
    otherOrigin: '',
    hasOtherOrigin: false,
    originFiles: [],
    uploadedFiles: [],
    items: [],
  }
  return { ...empty, items: [newItem(empty, facts)] }
}

const noTime = { weekday: null, monthDay: null, quarterStart: null, reportDay: null }

export function newItem(mission: NewMission, { catalog, user }: NewMissionFacts): NewItem {
  const today = startOfDay(bankNow())
  const isAssistant = user.hasAnyRole([UserRoles.tl])
  return {
    localId: Math.max(0, ...mission.items.map(({ localId }) => localId)) + 1,
    content: originTextOf(mission),
    timeDelivery: today,
    deadline: addDays(today, 7),
    missionType: null,
    unitProcess: [],
    officerProcess: [],
    unitCombination: [],
    listDocumentRef: [],
    officerInCharge: isAssistant ? StaffContact.fromUserInfo(user) : null,
    reportWithDoc: 0,
    recordDelivery: '',
    missionGroup: firstKeyOf(catalog.missionGroups),
    levelImportant: firstKeyOf(catalog.missionImportance),
    target: '',
    missionStyle: null,
    result: '',
  }
}

function firstKeyOf(labels: ReadonlyMap<string, string>) {
  const [key] = labels.keys()
  return key === undefined ? null : Number(key)
}

/** Returns the proposed content of an item: the title of the first document, or `otherOrigin` if there is none. */
const originTextOf = ({ originDocuments: [document], otherOrigin }: NewMission) =>
  document?.title || otherOrigin

/** Changes the mission. A new unit clears the assigning person, and a new report type clears the day of the reports. */
export function follow(mission: NewMission, changes: Partial<NewMission>): NewMission {
  return {
    ...mission,
    ...(changes.assignUnit !== undefined && { assigner: null }),
    ...(changes.reportType !== undefined && noTime),
    ...(changes.otherOrigin !== undefined && { hasOtherOrigin: true }),
  }
}

/** Changes an item. If its content is empty, the proposed content is filled in, but not while people type. */
export function withItem(
  mission: NewMission,
  localId: number,
  changes: Partial<NewItem>,
): Pick<NewMission, 'items'> {
  const isTyped = Object.values(changes).some((value) => typeof value === 'string')
  const change = (item: NewItem) => {
    const changed = { ...item, ...changes }
    const isToFill = changed.content === '' && !isTyped
    return isToFill ? { ...changed, content: originTextOf(mission) } : changed
  }
  return { items: mission.items.map((item) => (item.localId === localId ? change(item) : item)) }
}

// ---- faults: people are told only the first one ----

export function missionFaults(mission: NewMission): Faults<NewMission> {
  const { assignUnit, assigner, reportType, leadLevel, originDocuments, originFiles, hasOtherOrigin } =
    mission
  const hasOrigin = originDocuments.length + originFiles.length > 0 || hasOtherOrigin
  const time = timeOf(reportType)
  return {
    assignUnit: !assignUnit && ['org_assign', 'not_empty'],
    assigner: assigner === null && ['user_assign', 'not_empty'],
    reportType: reportType === null && ['request_report', 'not_empty'],
    ...(time && { [time]: mission[time] === null && ['time_report', 'not_empty'] }),
    leadLevel: leadLevel === null && ['lead_level', 'not_empty'],
    originDocuments: !hasOrigin && ['origin', 'not_empty'],
    items: mission.items.map((item) => firstOf(itemFaults(item, assignUnit))).find(Boolean) ?? null,
  }
}

export function itemFaults(item: NewItem, assignUnit: SysOrganization | null): Faults<NewItem> {
  const combinedIds = idsOf(item.unitCombination)
  const isTwice = idsOf(item.unitProcess).some((id) => combinedIds.includes(id))
  const isAssigning = combinedIds.includes(assignUnit?.sysOrganizationId ?? 0)
  return {
    content: item.content === '' && ['content', 'not_empty'],
    unitProcess: item.unitProcess.length === 0 && ['org_perform', 'not_empty'],
    deadline: item.deadline < item.timeDelivery && 'dealine_large_than_delivery',
    unitCombination:
      (isTwice && 'unit_not_same_unit_combined') || (isAssigning && 'unit_delivery_not_same_unit_combined'),
    missionType: item.missionType === null && ['model_task', 'not_empty'],
  }
}

const idsOf = (units: readonly SysOrganization[]) => units.map(({ sysOrganizationId }) => sysOrganizationId)

// ---- when the performers report ----

export const weekdays = ['Thứ 2', 'Thứ 3', 'Thứ 4', 'Thứ 5', 'Thứ 6', 'Thứ 7', 'Chủ nhật']

/** Returns the name of the value that holds the day of the report. Null for daily reports. */
export function timeOf(reportType: string | null) {
  if (reportType === null || Number(reportType) === 1) return null
  return ({ 2: 'weekday', 3: 'monthDay', 4: 'quarterStart' } as const)[Number(reportType)] ?? 'reportDay'
}

/** Returns the day of the report in words, as it is sent to the service. */
export function reportDetail(mission: NewMission) {
  const { weekday, monthDay, quarterStart, reportDay } = mission
  if (weekday) return `Hàng tuần vào ${weekday.toLowerCase()}`
  if (monthDay) return `Hàng tháng vào ${monthDay}`
  if (quarterStart) return `Hàng quý bắt đầu vào ${formatDate('dd/MM', quarterStart)}`
  return reportDay ? formatDate('dd/MM/yyyy', reportDay) : ''
}

// ---- what is sent ----

export const missionRequest = (mission: NewMission): MissionCreateRequest => ({
  orgAssignId: mission.assignUnit?.sysOrganizationId ?? 0,
  assignId: mission.assigner ?? 0,
  reportType: Number(mission.reportType) || 0,
  reportDetail: reportDetail(mission),
  sourceMissionOther: mission.hasOtherOrigin ? mission.otherOrigin : null,
  fileSourceMaps: mission.originFiles,
  sourceDocumentDTOS: mission.originDocuments,
  fileUploadDTOS: mission.uploadedFiles,
  steeringLevel: mission.leadLevel ?? 0,
  isTransfer: mission.isTransferred ? 0 : 1,
  missionDetailDTOS: mission.items.map(itemRequest),
  reportEndDate: mission.reportEndDate ? formatDayBound(mission.reportEndDate) : '',
  missionParentId: null,
  sourceMissionDTOS: [],
})

const itemRequest = (item: NewItem): MissionDetailItem => ({
  content: item.content,
  performIds: item.officerProcess.map(({ staffId }) => staffId),
  dateStart: formatDayBound(item.timeDelivery),
  levelImportance: item.levelImportant ?? 0,
  orgPerformIds: idsOf(item.unitProcess),
  isDocReport: item.reportWithDoc ?? 0,
  documents: item.listDocumentRef,
  groupTaskId: item.missionStyle,
  recordDeliveries: item.recordDelivery,
  missionGroup: item.missionGroup,
  deadline: formatDayBound(item.deadline),
  missionType: item.missionType,
  orgCombinationId: idsOf(item.unitCombination),
  assistantId: item.officerInCharge?.staffId ?? null,
  strTarget: item.target,
  resultFinal: item.result,
})
