import { expect, test, vi } from 'vitest'
import { PageRequest } from '../src/models/paging'
import type { DocumentTemplate } from '../src/services/documents/DocumentTemplate'
import { TemplateRepository } from '../src/services/documents/TemplateRepository'
import { TemplateController } from '../src/shared/templates/TemplateController'
import { startTestBank } from './testBank'

vi.mock('../src/ui_kit/texts/LanguageController', async (original) => ({
  ...(await original<object>()),
  translate: (key: string) => key,
}))

const bank = startTestBank()
const firstPage = new PageRequest({ size: 1000 })

async function listOf(userName: string) {
  await bank.signIn(userName)
  const controller = new TemplateController(0)
  await controller.templates.load()
  return controller
}

test('a long list loads in pages of a thousand, and stops at its end', async () => {
  const { templates } = await listOf('hung.dinh')
  await templates.loadMore()
  await templates.loadMore()
  expect(templates.state.rows).toHaveLength(1200)
  const asked = await bank.requests('document/v1.0/get-template')
  expect(asked.map(({ query, body }) => ({ ...query, body }))).toEqual([
    { page: '0', size: '1000', body: { type: 0 } },
    { page: '1', size: '1000', body: { type: 0 } },
  ])
})

test('a new template can be changed and deleted', async () => {
  const controller = await listOf('chau.cong')
  const { templates } = controller
  const repository = new TemplateRepository()
  await repository.addTemplate('Đồng ý')
  await templates.refresh()
  const [template] = templates.state.rows as [DocumentTemplate]
  expect(await controller.templateChanged(template, 'Không đồng ý')).toBe(true)
  expect(templates.state.rows).toEqual(await repository.getTemplates(firstPage, 0))
  expect(await repository.getTemplates(firstPage, 1)).toEqual([])

  await controller.templateDeleted(template)
  expect(templates.state.rows).toEqual([])
  expect(await repository.getTemplates(firstPage, 0)).toEqual([])
})

test('new line breaks in a template only count as saved when the service has them', async () => {
  const controller = await listOf('chau.cong')
  await new TemplateRepository().addTemplate('Đồng ý chi')
  await controller.templates.refresh()
  const [template] = controller.templates.state.rows as [DocumentTemplate]
  const path = 'document/v1.0/update-template'
  await bank.replies({ path, isLost: true })
  expect(await controller.templateChanged(template, 'Đồng ý\nchi')).toBe(false)
  await bank.loseAnswer(path)
  expect(await controller.templateChanged(template, 'Đồng ý\nchi')).toBe(true)
})

test('a template stays as it was if the service refuses the change', async () => {
  const controller = await listOf('anna.b')
  const { templates } = controller
  const before = templates.state.rows
  const [template] = before as [DocumentTemplate]
  expect(await controller.templateChanged(template, 'x'.repeat(2001))).toBe(false)
  expect(bank.toasts()).toEqual(['Nội dung không được vượt quá 2000 ký tự'])
  await vi.waitFor(() => expect(templates.state.status).toBe('ready'))
  expect(templates.state.rows).toEqual(before)

  await bank.signIn('thuy.vu')
  expect(await controller.templateChanged(template, 'Đồng ý')).toBe(false)
  expect(bank.toasts().at(-1)).toBe('unknown')
  await controller.templateDeleted(template)
  expect(bank.toasts().at(-1)).toBe('delete_template_fail')
})
