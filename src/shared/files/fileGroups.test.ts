import { expect, test } from 'vitest'
import { DetailFileAttach } from '../../services/files/DetailFileAttach'
import { attachmentGroups, buildAttachmentSections, groupsOfDocument } from './fileGroups'

const files = (...names: string[]) => names.map((name) => ({ name }))
const attachments = DetailFileAttach.fromJson({
  attach: { name: 'main.pdf' },
  textOtherAttachment: files('a', 'b'),
  textAttachment: files('t'),
  attachmentDocument: files('d', 'e', 'f'),
  referenceDocument: [
    { mainAttachments: [{ name: 'd', isPrimaryFile: true }, ...files('e')], attachTemplates: files('f') },
  ],
})
const titles = (groups: readonly { title: string; count: number }[]) =>
  groups.map(({ title, count }) => `${title} ${count}`)

test('the detail page counts the files of attached documents, and the viewer counts the documents', () => {
  const others = ['file_attach_menu 2', 'file_template 1', 'document_attach 3']
  const sections = (...[options]: [Parameters<typeof buildAttachmentSections>[1]]) =>
    titles(buildAttachmentSections(attachments, options))
  expect(sections({ layout: 'phone' })).toEqual(['file_main_sign 1', ...others])
  expect(sections({ layout: 'phone', isIncoming: true })).toEqual(['file_main_document 1', ...others])
  expect(sections({ layout: 'tablet' })).toEqual(['file_main 1', ...others])
  expect(titles(attachmentGroups(attachments)).at(-1)).toBe('document_attach 1')
})

test('tablets list the files of all attached documents together, phones list them by document', () => {
  const last = (layout: 'phone' | 'tablet') => buildAttachmentSections(attachments, { layout }).at(-1)
  expect(last('tablet')).toMatchObject({ files: files('d', 'e', 'f'), documents: [] })
  expect(last('phone')).toMatchObject({ files: [], documents: [{}] })
  expect(titles(attachments.referenceDocument.flatMap(groupsOfDocument))).toEqual([
    'file_main_sign 1',
    'file_attach_menu 1',
    'file_template 1',
  ])
})

test('groups without files are left out', () => {
  expect(attachmentGroups(attachments.with({ attachmentDocument: [], textAttachment: [] }))).toHaveLength(2)
  expect(attachmentGroups(new DetailFileAttach())).toEqual([])
})
