import { int, list, optional, record, text } from '../../models/record'

/** What a signing list is asked for. The services want all keys, in this order. */
export class DigitalSignBodyParams extends record(
  'DigitalSignBodyParams',
  {
    areaIds: list(int()),
    typeIds: list(int()),
    keyword: text(),
    states: list(int()),
    /** [-1] stands for all. */
    priorities: list(int()),
    /** "2024-03-05" */
    fromDate: text(),
    toDate: text(),
    mediaType: optional(int()),
    tabId: int(),
    importantMark: optional(int()),
    /** 1 for an assistant whose turn is still to come, 0 for anybody else. */
    comingSoonType: optional(int()),
    assistantIdV1: optional(int()),
  },
  { prints: ['keyword', 'states', 'priorities', 'fromDate', 'toDate', 'mediaType'] },
) {}
