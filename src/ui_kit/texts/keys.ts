/**
 * The keys of all texts, one line for each area's file, so that the compiler finds wrong keys. The build checks that
 * both languages have all of them.
 */
type TextFiles = typeof import('../../../assets/languages/vi/actions.json') &
  typeof import('../../../assets/languages/vi/attachments.json') &
  typeof import('../../../assets/languages/vi/certificates.json') &
  typeof import('../../../assets/languages/vi/common.json') &
  typeof import('../../../assets/languages/vi/contact.json') &
  typeof import('../../../assets/languages/vi/council.json') &
  typeof import('../../../assets/languages/vi/dashboard.json') &
  typeof import('../../../assets/languages/vi/dates.json') &
  typeof import('../../../assets/languages/vi/documentDetail.json') &
  typeof import('../../../assets/languages/vi/documents.json') &
  typeof import('../../../assets/languages/vi/ecard.json') &
  typeof import('../../../assets/languages/vi/fields.json') &
  typeof import('../../../assets/languages/vi/files.json') &
  typeof import('../../../assets/languages/vi/home.json') &
  typeof import('../../../assets/languages/vi/kit.json') &
  typeof import('../../../assets/languages/vi/meetings.json') &
  typeof import('../../../assets/languages/vi/missions.json') &
  typeof import('../../../assets/languages/vi/pickers.json') &
  typeof import('../../../assets/languages/vi/profile.json') &
  typeof import('../../../assets/languages/vi/reportPictures.json') &
  typeof import('../../../assets/languages/vi/reports.json') &
  typeof import('../../../assets/languages/vi/schedules.json') &
  typeof import('../../../assets/languages/vi/signLists.json') &
  typeof import('../../../assets/languages/vi/signText.json') &
  typeof import('../../../assets/languages/vi/signin.json') &
  typeof import('../../../assets/languages/vi/signing.json') &
  typeof import('../../../assets/languages/vi/templates.json') &
  typeof import('../../../assets/languages/vi/transfer.json')

export type TextKey = Exclude<keyof TextFiles, 'default'>
