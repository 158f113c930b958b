/** The tabs of the document list, with the numbers of the services. */
export const DocumentTab = {
  received: 1,
  toComment: 2,
  transferred: 3,
  grouped: 5,
  skipped: 6,
  followed: 7,
} as const
