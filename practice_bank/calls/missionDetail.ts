import { startOfDay } from 'date-fns'
import type { Call, Calls } from '../Call'
import {
  importanceNames,
  type MissionDocument,
  type MissionFile,
  type MissionReport,
  missionTypeNames,
  type PracticeMission,
  periods,
  steeringLevels,
  type Verdict,
} from '../data/missions'
import type { Person } from '../data/Person'
import { timeOf } from '../dates'
import { correctableReport, findReadableMission, mayJudge, mayReport, missionsOf, refusal } from '../missions'
import { pageOf } from '../paging'
import { unitRecord, userRecord } from '../records'

type Asked = Call<{ readonly missionId: number }>

export const missionDetailCalls: Calls = {
  'mission/v1.0/mission-detail': reading((mission) => ({
    missionTrees: [{ missionId: mission.id, missionParentId: null, name: mission.name, subListMission: [] }],
    missionDetailDTO: detailRecord(mission),
  })),

  'mission/v1.0/count-detail': reading((mission) => ({
    missionProgress: mission.reports.length,
    missionChild: mission.parts.length,
    additionalGoal: 0,
    sourceMapMission: Object.values(mission.origin).flat().length,
    fileAndReferences: mission.files.length + mission.references.length,
    orgCombination: mission.combinedUnits.length,
    histTransferMission: 0,
    directAssign: mission.instructions.length,
  })),

  'mission/v1.0/get-action': reading((mission, { person }) => ({
    updateProgress: mayReport(person, mission),
    progressApproval: mayJudge(person, mission),
    editMissionProcess: correctableReport(person, mission) !== undefined,
  })),

  'mission/v1.0/source-map-mission': reading(({ origin }) => ({
    sourceMapString: origin.texts,
    sourceMapFile: origin.files.map(fileRecord),
    sourceMapDocument: origin.documents.map(({ code, title }) => ({ code, content: title })),
    sourceMapDocumentResolution: origin.resolutions.map(({ code, title }) => ({ code, content: title })),
  })),

  'mission/v1.0/file-and-references': reading(({ files, references }) => ({
    fileMissionDetails: files.map(fileRecord),
    documentReferences: references.map(({ id, code, title }) => ({ documentId: id, code, content: title })),
  })),

  'mission/v1.0/mission-progress-detail': reading(({ reports }, { query }) =>
    pageOf(reports, query, (report) => ({
      ...reportValues(report),
      statusOrgPerformName: verdictName(report.byPerformers),
      statusOrgAssignName: nameOfLast(report),
    })),
  ),

  'mission/v1.0/list-mission-child': reading(({ parts }, { query }) =>
    pageOf(parts, query, (part) => ({
      missionName: part.name,
      orgPerformId: part.performedBy.id,
      orgPerformName: part.performedBy.name,
      dateComplete: timeOf(part.deadline),
      action: part.done,
      status: part.status,
    })),
  ),

  'mission/v1.0/org-combination': reading(({ combinedUnits }, { query }) =>
    pageOf(combinedUnits, query, ({ id, name }) => ({
      orgCombinationId: id,
      orgName: name,
      content: 'Phối hợp thực hiện',
      action: null,
    })),
  ),

  'mission/v1.0/leader-assignment/detail': reading(({ instructions }, { query }) =>
    pageOf(instructions, query, ({ id, author, at, content }) => ({
      id,
      createdBy: author.id,
      directorName: author.fullName,
      content,
      createdDate: timeOf(at),
    })),
  ),

  'mission/v1.0/mission-process/detail': ({
    bank,
    person,
    body: { missionProcessId },
  }: Call<{ readonly missionProcessId: number }>) => {
    const owner = missionsOf(bank).find(({ reports }) => reports.some(({ id }) => id === missionProcessId))
    if (!owner) throw refusal('404', 'Không tìm thấy báo cáo tiến độ')
    const { reports } = findReadableMission(bank, person, owner.id)
    return entryRecord(reports.find(({ id }) => id === missionProcessId) as MissionReport)
  },
}

/** Makes a handler that returns the result of `show`, but only to people who may read the mission. */
function reading(show: (mission: PracticeMission, call: Asked & { readonly person: Person }) => unknown) {
  return (call: Asked) => show(findReadableMission(call.bank, call.person, call.body.missionId), call)
}

function detailRecord(mission: PracticeMission) {
  const { id, name, assignedBy, performedBy, assigner, assistant, performers, creator, reports } = mission
  const known = {
    missionId: id,
    missionName: name,
    orgPerformId: performedBy.id,
    orgPerform: unitRecord(performedBy),
    orgAssignId: assignedBy.id,
    orgAssign: unitRecord(assignedBy),
  }
  if (mission.isBare) return known
  return {
    ...known,
    dateComplete: timeOf(startOfDay(mission.deadline)),
    createdDate: timeOf(mission.assignedAt),
    assistantId: assistant?.id ?? null,
    assistant: assistant && userRecord(assistant),
    levelImportance: mission.importance,
    levelImportanceName: importanceNames[mission.importance],
    assignId: assigner.id,
    assign: userRecord(assigner),
    performId: performers.map((person) => person.id).join(),
    performs: performers.map(userRecord),
    isDocReport: Number(mission.needsDocument),
    createdBy: creator.id,
    creator: userRecord(creator),
    steeringLevel: mission.steeringLevel,
    steeringLevelName: steeringLevels[mission.steeringLevel],
    missionType: mission.typeId,
    missionTypeName: missionTypeNames[mission.typeId],
    action: reports[0]?.done || null,
    actionProcessing: reports[0]?.doing || null,
    status: mission.status,
    recordDeliveries: mission.records,
    resultFinal: mission.result,
    strTarget: mission.target,
    frequenceUpdate: mission.frequency[0],
    frequenceDetail: mission.frequency[1],
    isTransferOrgPerform: mission.isTransferred,
    onTime: Number(mission.isOnTime),
  }
}

const reportValues = (report: MissionReport) => ({
  missionProcessId: report.id,
  createdBy: report.author.id,
  creator: userRecord(report.author),
  createdDate: timeOf(report.at),
  status: report.status,
  statusName: reportStatusNames[report.status],
  statusApprovedOrgPerform: verdictCode(report.byPerformers),
  statusApprovedOrgAssign: report.byPerformers?.isApproved ? verdictCode(report.byAssigners) : null,
  action: report.done || null,
  actionProcessing: report.doing || null,
  period: report.period,
  periodName: periods[report.period ?? 0] ?? null,
  fileMissionDetails: report.files.map(fileRecord),
})

const entryRecord = (report: MissionReport) => ({
  ...reportValues(report),
  difficult: report.difficulties,
  propose: report.proposal,
  strNote: report.note,
  reason: report.reason,
  newDeadline: report.newDeadline && timeOf(report.newDeadline),
  actualCompleteDate: report.completedAt && timeOf(report.completedAt),
  statusApprovedOrgPerformName: verdictName(report.byPerformers),
  commentOrgPerform: report.byPerformers?.comment ?? null,
  statusApprovedOrgAssignName: nameOfLast(report),
  commentOrgAssign: report.byAssigners?.comment ?? null,
  sourceMapDocument: report.documents.map(documentRecord),
})

/** Converts a document that a report cites. Its name contains the number and the title. */
const documentRecord = ({ id, code, title }: MissionDocument) => ({
  documentId: id,
  name: `${code}/--/${title}/--//--/`,
})

export const fileRecord = ({ name, path }: MissionFile) => ({
  fileAttachmentId: 1,
  filePath: path,
  fileName: name,
  storage: 'practice',
})

const reportStatusNames = {
  2: 'Đang thực hiện',
  3: 'Đã hoàn thành',
  5: 'Yêu cầu đóng',
  7: 'Yêu cầu gia hạn',
} as const

/** 1: waits for a verdict. 2: approved. 3: refused. */
const verdictCode = (verdict: Verdict | null) => (verdict ? (verdict.isApproved ? 2 : 3) : 1)
const verdictName = (verdict: Verdict | null) =>
  ['Chờ duyệt', 'Đã duyệt', 'Từ chối'][verdictCode(verdict) - 1] as string

/** Returns the name of the assigning unit's verdict. Null until the performing unit has approved the report. */
const nameOfLast = ({ byPerformers, byAssigners }: MissionReport) =>
  byPerformers?.isApproved ? verdictName(byAssigners) : null
