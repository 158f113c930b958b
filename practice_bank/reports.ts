import type { Bank } from './Bank'
import type { Person } from './data/Person'
import {
  emptyReport,
  fixedReports,
  inventReports,
  type PracticeReport,
  type ReportLine,
} from './data/reports'
import { documentsOf, inventedDocumentsOf } from './mailboxes'

// The reports of staff to their leaders:
//
//   reportsFor(bank, person)                        returns the reports that the person may read, the newest first
//   addToReport(bank, { day, leader, … })           adds lines to the one report that a leader has for each day

/** Authors, the leader and everybody who gets a copy may read the whole report. */
export const reportsFor = (bank: Bank, person: Person): readonly PracticeReport[] =>
  reportsOf(bank).filter(
    ({ leader, receivers, lines }) =>
      leader === person || receivers.includes(person) || lines.some(({ writer }) => writer === person),
  )

export function addToReport(bank: Bank, { day, leader, receivers, lines }: SentReport) {
  const reports = reportsOf(bank)
  let report = reports.find((each) => each.day === day && each.leader === leader)
  if (!report) {
    report = emptyReport(500 + reports.length, day, leader)
    reports.push(report)
    reports.sort((one, other) => other.day.localeCompare(one.day))
  }
  const nextId = Math.max(report.id * 100, ...report.lines.map(({ id }) => id + 1))
  report.lines.push(...lines.map((line, index) => ({ id: nextId + index, ...line })))
  report.receivers.push(...receivers.filter((person) => !report.receivers.includes(person)))
}

interface SentReport {
  readonly day: string
  readonly leader: Person
  readonly receivers: readonly Person[]
  readonly lines: readonly Omit<ReportLine, 'id'>[]
}

const reportsOf = (bank: Bank) =>
  bank.keep('reports', () => {
    const invented = inventedDocumentsOf(bank)
    const fixed = fixedReports(bank.now(), invented, (id) => {
      const document = documentsOf(bank).find((each) => each.id === id)
      if (!document) throw new Error(`There is no document ${id}`)
      return document
    })
    const isReplaced = ({ day, leader }: PracticeReport) =>
      fixed.some((report) => report.day === day && report.leader === leader)
    return [...fixed, ...inventReports(bank.now(), invented).filter((report) => !isReplaced(report))].sort(
      (one, other) => other.day.localeCompare(one.day),
    )
  })
