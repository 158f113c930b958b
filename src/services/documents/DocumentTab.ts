/** The ids of the tabs in the document list, as the services use them. */
export const DocumentTab = {
  received: 1,
  toComment: 2,
  transferred: 3,
  grouped: 5,
  skipped: 6,
  followed: 7,
} as const
