/** The papers with which a certificate can be registered, by what the service calls them, and by how it reads them. */
export const idPaperTypes = [
  { code: 'CCCD', read: 'CCCD' },
  { code: 'CC', read: 'THECANCUOC' },
  { code: 'CMSQ', read: 'QD' },
] as const
