/**
 * The ids of the lists that contain texts to sign. Other types call such an id `tabId`, `listKind`, or the `type` of an
 * open text.
 */
export const SignList = {
  /** "Trình ký" */
  submitted: 0,
  /** "Ký duyệt" */
  signature: 1,
  /** "Ban hành" */
  promulgation: 2,
  /** "Xét duyệt" */
  review: 3,
  /** "Kiểm soát thể thức" */
  formCheck: 4,
  /** "Ký nháy" */
  flash: 5,
  /** "Trợ lý rà soát" */
  assistantReview: 6,
  /** "Ký ủy quyền" */
  authorised: 7,
} as const

/**
 * Each list has several parts. These are their ids, which the `subType` of an open text contains. Parts with an id from
 * 0 to 8 have no names here, because the meaning of the id depends on the list.
 */
export const SignPart = {
  /** The person's turn is still to come. */
  comingSoon: -99,
  opinionGiven: -80,
  opinionAsked: -70,
  signed: -40,
  rejected: -20,
  toSign: -10,
  toReview: 10,
  reviewRejected: 20,
  reviewed: 40,
  papersMissing: 91,
  papersAdded: 92,
  leaderToSign: 93,
  leaderSigned: 94,
  leaderRejected: 95,
} as const
