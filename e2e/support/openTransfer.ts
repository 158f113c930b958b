import type { Page } from 'playwright-core'
import { rowOf } from './rowOf.ts'

/** Goes from the main screen to the form that transfers a document. */
export async function openTransfer(page: Page, documentId: number) {
  await page.getByRole('button', { name: /Văn bản$/ }).click()
  await rowOf(page, documentId).click()
  await page.getByRole('heading', { name: new RegExp(`^${documentId} - `) }).waitFor()
  await page.getByRole('button', { name: 'Chuyển văn bản', exact: true }).click()
  await page.getByPlaceholder('Nhập tên người nhận').waitFor()
}

export async function pick(page: Page, field: string, text: string) {
  await page.getByPlaceholder(field).fill(text)
  await page.getByRole('option').first().click()
}
