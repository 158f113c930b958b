/**
 * The identity papers for registering a certificate. `code` is sent to the service. `read` is what the service returns
 * when it has recognised the paper in a picture.
 */
export const idPaperTypes = [
  { code: 'CCCD', read: 'CCCD' },
  { code: 'CC', read: 'THECANCUOC' },
  { code: 'CMSQ', read: 'QD' },
] as const
