import { containsText } from '../../src/models/diacritics'
import type { Bank } from '../Bank'
import { type Call, type Calls, limited, Refusal } from '../Call'
import { textGroupNames } from '../data/documentKinds'
import { isHead, type Person } from '../data/Person'
import { organGroupOf, type PracticeReport, type ReportLine } from '../data/reports'
import { dayOf, timeOf } from '../dates'
import { pageOf } from '../paging'
import { userRecord } from '../records'
import { addToReport, reportsFor } from '../reports'
import { findReadableDocument } from '../rights'
import { personOf } from './people'

/** The daily reports of staff to their leaders, and the leaders' directions. */
export const reportCalls: Calls = {
  /** If `reportDate` is null, this counts the latest report. */
  'report-note/v1.0/count': ({ bank, person, body }: Call<{ reportDate: string | null }>) => {
    const report = reportsFor(bank, person).find(({ day }) => !body.reportDate || day === body.reportDate)
    if (!report) return {}
    const { day, lines } = report
    return {
      reportReceiver: lines.length,
      reportNote: lines.filter(({ isImportant }) => isImportant).length,
      reportDate: day,
      textGroups: groupsOf(lines, ({ document: { textGroupId } }) => [
        textGroupId,
        textGroupNames[textGroupId - 1] ?? '',
      ]),
      organGroups: groupsOf(lines, ({ document }) => [
        organGroupOf(document).id,
        organGroupOf(document).name,
      ]),
    }
  },

  'report-note/v1.0/selected-leader': ({ bank, person, body }: Call<{ reportDate: string }>) =>
    reportsFor(bank, person)
      .filter(({ day }) => day === body.reportDate)
      .map(({ id, leader }) => ({
        leaderId: leader.id,
        reportId: id,
        fullName: leader.fullName,
        userName: leader.userName,
        positionName: leader.position,
      })),

  'report-note/v1.0/get-list': ({ bank, person, body, query }: Call<ReportLinesBody>) => {
    const report = findReport(bank, person, body.reportId)
    const found = report.lines.filter(
      ({ document, comment, isImportant }) =>
        (!body.isNote || isImportant) &&
        (body.organGroupIds?.includes(organGroupOf(document).id) ?? true) &&
        (body.textGroupIds?.includes(document.textGroupId) ?? true) &&
        containsText([document.code, document.title, comment].join('\n'), body.keyword.trim()),
    )
    return {
      reportId: report.id,
      listReport: pageOf(found, query, (line) => lineRecord(report, line)),
      employeeTo: [userRecord(report.leader)],
      employeeCC: report.receivers.map(userRecord),
    }
  },

  /** Returns the receivers of the person's last report, as a suggestion. */
  'report-note/v1.0/filter': ({ bank, person }) => {
    const { leaders, receivers } = lastRecipients(bank).get(person) ?? { leaders: [], receivers: [] }
    return { employeeTo: leaders.map(userRecord), employeeCC: receivers.map(userRecord) }
  },

  /** Returns each document with the latest comment on it. */
  'report-note/v1.0/find-ids': ({ bank, person, body: ids }: Call<readonly number[]>) => {
    const lines = reportsFor(bank, person).flatMap((report) => report.lines.toReversed())
    return [...new Set(ids)].map((id) => {
      const { code, title } = findReadableDocument(bank, person, id)
      const comment = lines.find(({ document }) => document.id === id)?.comment ?? null
      return { documentId: id, code, title, comment, isImportant: 0 }
    })
  },

  'report-note/v1.0/save': ({ bank, person, body }: Call<ReportToSave>) => {
    const leaders = body.employeeTo.map(personOf)
    const receivers = body.employeeCC.map(personOf)
    if (leaders.length === 0 || leaders.some(({ id }) => !person.leaderIds.includes(id))) {
      throw new Refusal('403', 'Bạn chỉ được báo cáo Lãnh đạo mà bạn trợ lý')
    }
    if (receivers.some((each) => leaders.includes(each) || !mayReceive(each, person))) {
      throw new Refusal('403', 'Người nhận không được nhận báo cáo này')
    }
    if (body.documentReports.length === 0 || body.reportDate > dayOf(bank.now())) {
      throw new Refusal('400', 'Báo cáo không hợp lệ')
    }
    const lines = body.documentReports
      .toSorted((one, other) => one.orderNum - other.orderNum)
      .map(({ documentId, comment, isNote }) => ({
        writer: person,
        document: findReadableDocument(bank, person, documentId),
        comment: comment && limited(comment, 4000),
        isImportant: isNote === 1,
      }))
    for (const leader of leaders) addToReport(bank, { day: body.reportDate, leader, receivers, lines })
    lastRecipients(bank).set(person, { leaders, receivers })
  },

  'report-note/v1.0/get-comment': ({ bank, person, body, query }: Call<{ reportId: number }>) => {
    const { id: documentReportId, leader, directions } = findReport(bank, person, body.reportId)
    return pageOf(directions, query, ({ id, comment, writtenAt }) => ({
      empReceiverReportId: id,
      documentReportId,
      employeeId: leader.id,
      commentContent: comment,
      createDate: timeOf(writtenAt),
      userCreate: userRecord(leader),
    }))
  },

  'report-note/v1.0/comment': ({ bank, person, body }: Call<{ reportId: number; comment: string }>) => {
    const { id, leader, directions } = findReport(bank, person, body.reportId)
    if (leader !== person) throw new Refusal('403', 'Chỉ Lãnh đạo nhận báo cáo mới được cho ý kiến chỉ đạo')
    if (!body.comment) throw new Refusal('400', 'Nội dung không hợp lệ')
    const newest = directions[0]?.id ?? id * 100
    directions.unshift({ id: newest + 1, comment: limited(body.comment, 1000), writtenAt: bank.now() })
  },
}

interface ReportLinesBody {
  readonly reportId: number
  readonly keyword: string
  readonly isNote: number | null
  readonly organGroupIds: readonly number[] | null
  readonly textGroupIds: readonly number[] | null
}

interface ReportToSave {
  readonly employeeTo: readonly number[]
  readonly employeeCC: readonly number[]
  readonly reportDate: string
  readonly documentReports: readonly {
    readonly documentId: number
    readonly comment: string | null
    readonly isNote: number
    readonly orderNum: number
  }[]
}

const lastRecipients = (bank: Bank) =>
  bank.keep('recipients of reports', () => new Map<Person, { leaders: Person[]; receivers: Person[] }>())

function findReport(bank: Bank, person: Person, reportId: number) {
  const report = reportsFor(bank, person).find(({ id }) => id === reportId)
  if (!report) throw new Refusal('403', 'Bạn không có quyền xem báo cáo này')
  return report
}

/** Reports can be sent to heads of units, and to people who assist one of the author's leaders. */
const mayReceive = (receiver: Person, author: Person) =>
  isHead(receiver) || receiver.leaderIds.some((id) => author.leaderIds.includes(id))

function groupsOf(lines: readonly ReportLine[], groupOf: (line: ReportLine) => readonly [number, string]) {
  const groups = new Map(lines.map(groupOf))
  return [...groups].map(([id, name]) => {
    const count = lines.filter((line) => groupOf(line)[0] === id).length
    return { id, name, count, countPercent: count / lines.length }
  })
}

const lineRecord = (report: PracticeReport, { id, document, comment, isImportant, writer }: ReportLine) => ({
  documentReportNoteId: id,
  documentId: document.id,
  documentReportId: report.id,
  documentCode: document.code,
  documentTitle: document.title,
  commentContent: comment,
  createDate: timeOf(document.signedAt),
  creatorId: writer.id,
  reportDate: report.day,
  isNote: Number(isImportant),
})
