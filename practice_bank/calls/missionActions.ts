import { startOfDay } from 'date-fns'
import type { Bank } from '../Bank'
import { type Call, type Calls, limited } from '../Call'
import {
  emptyReport,
  importanceNames,
  type MissionDocument,
  type MissionFile,
  type MissionReport,
  missionTypeNames,
  type PracticeMission,
  periods,
  reportFrequencies,
  type Said,
  steeringLevels,
} from '../data/missions'
import type { Person } from '../data/Person'
import { managersOf } from '../data/recipientGroups'
import { readTime } from '../dates'
import {
  correctableReport,
  findReadableMission,
  judge,
  leads,
  mayJudge,
  mayReport,
  missionsOf,
  refusal,
} from '../missions'
import { unitRecord, userRecord } from '../records'
import { findReadableDocument } from '../rights'
import { personOf } from './people'
import { unitOf } from './transfer'

export const missionActionCalls: Calls = {
  'mission/v1.0/update-progress/filter': () => ({ periodLevel: periods }),

  'mission/v1.0/update-progress': ({ bank, person, body }: Call<Report>) => {
    const mission = findReadableMission(bank, person, body.missionId)
    if (!mayReport(person, mission)) throw refusal('403', 'Đồng chí không thực hiện nhiệm vụ này')
    const said = readReport(bank, person, body)
    if (said.newDeadline && said.newDeadline <= startOfDay(mission.deadline)) {
      throw refusal('9098', 'Thời hạn mới phải sau thời hạn hiện tại')
    }
    if (body.missionProcessId === null) {
      const id = mission.id * 1000 + mission.reports.length + 1
      const report = { ...said, id, author: person, at: bank.now(), byPerformers: null, byAssigners: null }
      mission.reports.unshift(report)
    } else {
      const report = correctableReport(person, mission)
      if (report?.id !== body.missionProcessId) throw refusal('403', 'Báo cáo này không còn sửa được')
      Object.assign(report, said)
    }
    mission.status = said.status
  },

  'mission/v1.0/approval-progress': ({ bank, person, body }: Call<Decision>) => {
    const mission = findReadableMission(bank, person, body.missionId)
    if (!mayJudge(person, mission)) throw refusal('403', 'Chưa đến lượt đồng chí duyệt báo cáo này')
    if (!body.status && body.evaluate.trim() === '') throw refusal('400', 'Chưa nhập lý do từ chối')
    const verdict = { isApproved: body.status, comment: limited(body.evaluate, longest) }
    judge(bank, mission, verdict, body.newDeadline ? readTime(body.newDeadline) : null)
  },

  'mission/v1.0/leader-assignment': ({ bank, person, body }: Call<Instruction>) => {
    const { instructions, id, assignedBy } = findReadableMission(bank, person, body.missionId)
    if (!leads(person, assignedBy)) throw refusal('403', 'Chỉ lãnh đạo đơn vị giao mới được chỉ đạo')
    const content = limited(body.content, longest)
    if (content.trim() === '') throw refusal('400', 'Chưa nhập nội dung chỉ đạo')
    if (body.id === null) {
      const next = id * 1000 + instructions.length + 1
      instructions.unshift({ id: next, author: person, at: bank.now(), content })
      return
    }
    const own = instructions.find((each) => each.id === body.id && each.author === person)
    if (!own) throw refusal('403', 'Đồng chí chỉ được sửa chỉ đạo của mình')
    own.content = content
  },

  'mission/v1.0/create-mission/filter': ({ person }: Call) => ({
    vhrOrgDTO: unitRecord(person.unit),
    userDTO: userRecord(managersOf(person.unit)[0] ?? person),
    dateReportMission: reportFrequencies,
    steeringLevels: Object.entries(steeringLevels).map(([id, name]) => ({ id: Number(id), name })),
    missionTypes: Object.entries(missionTypeNames).map(([id, name]) => ({ missionTypeId: Number(id), name })),
    missionGroups: { 1: 'Nhiệm vụ thường xuyên', 2: 'Nhiệm vụ đột xuất' },
    missionImportance: importanceNames,
    missionReport: { 0: 'Không', 1: 'Có' },
    groupTask: { 1: 'Công việc chuyên môn', 2: 'Công việc phối hợp', 3: 'Công việc dự án' },
  }),

  'mission/v1.0/create-mission': ({ bank, person, body }: Call<NewMission>) => {
    const assignedBy = unitOf(body.orgAssignId)
    const assigner = personOf(body.assignId)
    if (!managersOf(assignedBy).includes(assigner)) {
      throw refusal('400', 'Người giao không phải là lãnh đạo của đơn vị giao')
    }
    const origin = {
      texts: body.sourceMissionOther ? [limited(body.sourceMissionOther, 600)] : [],
      files: readFiles(body.fileSourceMaps),
      documents: readDocuments(bank, person, body.sourceDocumentDTOS),
      resolutions: [],
    }
    const given = body.missionDetailDTOS.flatMap((item) =>
      item.orgPerformIds.map((unitId): Omit<PracticeMission, 'id'> => {
        const deadline = readTime(item.deadline)
        if (deadline < readTime(item.dateStart)) throw refusal('400', 'Thời hạn phải sau ngày giao')
        return {
          name: limited(item.content, longest),
          typeId: item.missionType ?? 0,
          assigner,
          creator: person,
          assistant: item.assistantId === null ? null : personOf(item.assistantId),
          assignedBy,
          performedBy: unitOf(unitId),
          performers: item.performIds.map(personOf),
          combinedUnits: item.orgCombinationId.map(unitOf),
          assignedAt: readTime(item.dateStart),
          isOnTime: false,
          isTransferred: false,
          importance: item.levelImportance,
          steeringLevel: body.steeringLevel,
          frequency: [body.reportType, readFrequency(body)],
          needsDocument: item.isDocReport === 1,
          target: limited(item.strTarget, longest),
          result: limited(item.resultFinal, longest),
          records: limited(item.recordDeliveries, longest),
          origin,
          files: readFiles(body.fileUploadDTOS),
          references: readDocuments(bank, person, item.documents),
          parts: [],
          isBare: false,
          deadline,
          status: 1,
          endedAt: null,
          reports: [],
          instructions: [],
        }
      }),
    )
    if (given.length === 0) throw refusal('400', 'Nhiệm vụ chưa có đơn vị thực hiện')
    const missions = missionsOf(bank)
    const last = Math.max(...missions.map(({ id }) => id))
    missions.unshift(...given.map((mission, index) => ({ ...mission, id: last + index + 1 })))
  },
}

interface Report {
  readonly missionProcessId: number | null
  readonly missionId: number
  readonly status: MissionReport['status']
  readonly dateComplete: string
  readonly period: number | null
  readonly reason: string
  readonly action: string
  readonly actionProcessing: string
  readonly strNote: string
  readonly difficult: string
  readonly propose: string
  readonly sourceDocumentDTOS: readonly SentDocument[]
  readonly files: readonly SentFile[]
  readonly actualCompleteDate: string
}

interface Decision {
  readonly missionId: number
  readonly evaluate: string
  readonly status: boolean
  readonly newDeadline: string | null
}

interface Instruction {
  readonly missionId: number
  readonly content: string
  readonly id: number | null
}

interface NewMission {
  readonly orgAssignId: number
  readonly assignId: number
  readonly reportType: number
  readonly reportDetail: string
  readonly sourceMissionOther: string | null
  readonly fileSourceMaps: readonly SentFile[]
  readonly sourceDocumentDTOS: readonly SentDocument[]
  readonly fileUploadDTOS: readonly SentFile[]
  readonly steeringLevel: number
  readonly missionDetailDTOS: readonly {
    readonly content: string
    readonly performIds: readonly number[]
    readonly dateStart: string
    readonly levelImportance: number
    readonly orgPerformIds: readonly number[]
    readonly isDocReport: number
    readonly documents: readonly SentDocument[]
    readonly recordDeliveries: string
    readonly deadline: string
    readonly missionType: number | null
    readonly orgCombinationId: readonly number[]
    readonly assistantId: number | null
    readonly strTarget: string
    readonly resultFinal: string
  }[]
}

interface SentFile {
  readonly fileName: string
  readonly path: string
}

interface SentDocument {
  readonly documentId: number
  readonly code: string
  readonly title: string
}

/** How many letters a text may have. */
const longest = 2000

function readReport(bank: Bank, person: Person, body: Report): Said {
  const said: Said = {
    ...emptyReport,
    status: body.status,
    period: body.period,
    reason: limited(body.reason, longest),
    done: limited(body.action, longest),
    doing: limited(body.actionProcessing, longest),
    difficulties: limited(body.difficult, longest),
    proposal: limited(body.propose, longest),
    note: limited(body.strNote, longest),
    newDeadline: body.dateComplete ? readTime(body.dateComplete) : null,
    completedAt: body.actualCompleteDate ? readTime(body.actualCompleteDate) : null,
    files: readFiles(body.files),
    documents: readDocuments(bank, person, body.sourceDocumentDTOS),
  }
  const isWhole = needed[body.status]?.every((key) => said[key] !== null && `${said[key]}`.trim() !== '')
  if (!isWhole) throw refusal('400', 'Báo cáo còn thiếu thông tin')
  return said
}

const needed: Readonly<Record<number, readonly (keyof Said)[]>> = {
  2: ['period', 'doing'],
  3: ['completedAt', 'done'],
  5: ['reason', 'difficulties', 'proposal'],
  7: ['newDeadline', 'reason', 'doing', 'difficulties', 'proposal'],
}

const readFiles = (files: readonly SentFile[]): readonly MissionFile[] =>
  files.map(({ fileName: name, path }) => ({ name, path }))

/** People can only cite documents that they may read. */
const readDocuments = (
  bank: Bank,
  person: Person,
  documents: readonly SentDocument[],
): readonly MissionDocument[] =>
  documents.map(({ documentId, code, title }) => ({
    id: findReadableDocument(bank, person, documentId).id,
    code,
    title,
  }))

/**
 * Converts "Hàng tuần vào thứ 3" (Tuesday) to "2", the second day of the week. Other frequencies keep their day or
 * date.
 */
function readFrequency({ reportType, reportDetail }: NewMission) {
  if (reportType !== 2) return /\d[\d/]*/.exec(reportDetail)?.[0] ?? ''
  const [, day] = /thứ (\d)/.exec(reportDetail) ?? []
  return `${day ? Number(day) - 1 : 7}`
}
