import { child, flag, int, list, map, named, record } from '../../models/record'

export class SlaProcessSeries extends record('SlaProcessSeries', {
  /** 1 for the assistant, 0 for the leader. */
  typeRole: int(),
  /** 1 to 3 are groups of documents, 4 is the average of all. */
  typeGroup: int(),
  year: int(),
  /** In percent. The keys are the months, from "1" to "12". */
  monthValueMap: map(int()),
}) {}

/** The share of documents that were handled in time, for each month of a year. */
export class SlaChart extends record('SlaChart', {
  /** The share that the bank expects, in percent. */
  slaStandard: int(),
  display: flag(),
  ceo: flag(),
  slaProcesses: named('slaProcessDTOS', list(child(SlaProcessSeries))),
}) {}
