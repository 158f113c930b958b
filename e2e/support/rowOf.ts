import type { Page } from 'playwright-core'

/** Returns the row of a document or text in its list. A tap on it opens the document. */
export const rowOf = (page: Page, id: number) =>
  page
    .getByRole('listitem')
    .filter({ hasText: `${id} - ` })
    .getByRole('button')
    .first()
