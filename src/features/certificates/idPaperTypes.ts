/**
 * The identity papers for registering a certificate. The service calls them `code`, but returns `read` when it has
 * recognised one in a picture.
 */
export const idPaperTypes = [
  { code: 'CCCD', read: 'CCCD' },
  { code: 'CC', read: 'THECANCUOC' },
  { code: 'CMSQ', read: 'QD' },
] as const
