import { int, list, optional, record, text } from '../../models/record'

/** The search of a list of texts to sign. The services expect all keys, in this order. */
export class DigitalSignBodyParams extends record(
  'DigitalSignBodyParams',
  {
    areaIds: list(int()),
    typeIds: list(int()),
    keyword: text(),
    states: list(int()),
    /** [-1] means all. */
    priorities: list(int()),
    /** "2024-03-05" */
    fromDate: text(),
    toDate: text(),
    mediaType: optional(int()),
    tabId: int(),
    importantMark: optional(int()),
    /** Only for texts for which the person's turn is still to come: 1 for an assistant, 0 for anybody else. */
    comingSoonType: optional(int()),
    assistantIdV1: optional(int()),
  },
  { prints: ['keyword', 'states', 'priorities', 'fromDate', 'toDate', 'mediaType'] },
) {}
