import { int, optional, real, record, text } from '../../models/record'

export class MissionStatistics extends record('MissionStatistics', {
  total: optional(int()),
  completed: optional(int()),
  notCompleted: optional(int()),
  completedOnTime: optional(int()),
  avgOverdueDays: optional(real()),
  upcoming: optional(real()),
}) {}

export class MonthlyStatistics extends record('MonthlyStatistics', {
  /** "03/2026" */
  month: optional(text()),
  total: optional(int()),
  completed: optional(int()),
  notCompleted: optional(int()),
  completedOnTime: optional(int()),
  /** In percent. */
  onTimeCompletionRate: optional(int()),
}) {}

export class OrgPerformStatistics extends record('OrgPerformStatistics', {
  orgPerformId: optional(int()),
  orgPerformName: optional(text()),
  total: optional(int()),
  completed: optional(int()),
  notCompleted: optional(int()),
  completedOnTime: optional(int()),
  /** In percent. */
  onTimeCompletionRate: optional(int()),
}) {}
