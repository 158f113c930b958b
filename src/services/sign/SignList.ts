/**
 * The lists of texts to sign, with the numbers of the services. `tabId`, `listKind` and the `type` of an open text
 * contain such a number.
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
 * The parts of these lists: the values of an open text's `subType`. The states from 0 to 8 have no names here, because
 * their meaning depends on the list.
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
