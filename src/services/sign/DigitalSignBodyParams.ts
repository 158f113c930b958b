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
    /**
     * Only set in searches for texts that will wait for the person later: 1 in the list of reviews, 0 in other lists.
     */
    comingSoonType: optional(int()),
    assistantIdV1: optional(int()),
  },
  { prints: ['keyword', 'states', 'priorities', 'fromDate', 'toDate', 'mediaType'] },
) {}
