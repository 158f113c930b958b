import { childOrEmpty, flag, int, named, optional, record, required } from '../../models/record'

export class ApprovalChartCounts extends record('ApprovalChartCounts', {
  slaOverdue: int(),
  dueDeadline: int(),
  unDueDeadline: int(),
  slaOnTime: int(),
}) {}

/** How punctually a leader's documents were dealt with in a half-year, by the assistant and by the leader. */
export class ApprovalChart extends record('ApprovalChart', {
  assChartApproval: named('assChartApprovalDTO', required(childOrEmpty(ApprovalChartCounts))),
  ceoChartApproval: named('ceoChartApprovalDTO', required(childOrEmpty(ApprovalChartCounts))),
  ceo: optional(flag()),
}) {}
