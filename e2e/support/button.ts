import type { Page } from 'playwright-core'

/** By all that it is called, or by a part of that: `button(page, 'Gửi')`, `button(page, /^Văn bản/)`. */
export const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true })
