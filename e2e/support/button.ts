import type { Page } from 'playwright-core'

/** Finds a button by its whole name, or by a part of it: `button(page, 'Gửi')`, `button(page, /^Văn bản/)`. */
export const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true })
