/** The tabs of the document list, as the services number them. A document lies under one of them. */
export const DocumentTab = {
  received: 1,
  toComment: 2,
  transferred: 3,
  grouped: 5,
  skipped: 6,
  followed: 7,
} as const
