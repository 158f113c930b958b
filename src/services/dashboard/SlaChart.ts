import { child, flag, int, list, map, named, record } from '../../models/record'

export class SlaProcessSeries extends record('SlaProcessSeries', {
  /** 1 tells of the assistant, 0 of the leader. */
  typeRole: int(),
  /** 1 to 3 are groups of documents, 4 is the average of all. */
  typeGroup: int(),
  year: int(),
  /** In percent, by the number of the month. */
  monthValueMap: map(int()),
}) {}

/** How many documents of each month of a year were dealt with in time. */
export class SlaChart extends record('SlaChart', {
  /** What the bank asks for, in percent. */
  slaStandard: int(),
  display: flag(),
  ceo: flag(),
  slaProcesses: named('slaProcessDTOS', list(child(SlaProcessSeries))),
}) {}
