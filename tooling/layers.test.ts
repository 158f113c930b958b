import { join } from 'node:path'
import { expect, test } from 'vitest'
import {
  circlesIn,
  circlesInShared,
  forbiddenImports,
  mayImport,
  recordsInPracticeBank,
  recordsMadeIn,
} from './layers.ts'

const root = join(import.meta.dirname, '..')

test('imports go only downwards, and never from one feature to another', () => {
  expect(forbiddenImports(root)).toEqual([])
})

test('the folders of shared/ never import each other in a circle', () => {
  expect(circlesInShared(root)).toEqual([])
  const arrows = [
    ['a', 'b'],
    ['b', 'c'],
    ['c', 'a'],
    ['d', 'a'],
  ] as const
  expect(circlesIn(arrows)).toContain('a → b → c → a')
})

test('the practice bank answers with plain objects, not with the records of the application', () => {
  expect(recordsInPracticeBank(root)).toEqual([])
  const source = `
    import { type Area, DocumentType as Type } from '../../src/models/DocumentFilterCatalog'
    import { DocumentTab } from '../../src/services/documents/DocumentTab'
    export const answer = () => new Type({ typeId: DocumentTab.received })`
  expect(recordsMadeIn(source)).toEqual(['Type'])
})

test.each([
  ['src/app/main.tsx', 'src/features/tasks/routes', true],
  ['src/features/tasks/TaskScreen.tsx', 'src/features/tasks/rules', true],
  ['src/features/tasks/TaskScreen.tsx', 'src/features/documents/rules', false],
  ['src/features/tasks/TaskScreen.tsx', 'src/signin/AuthRepository', true],
  ['src/signin/LoginScreen.tsx', 'src/miniprogram/host', false],
  ['src/shared/contact/ContactCard.tsx', 'src/shared/people/PersonPicture', true],
  ['src/ui_kit/cards/CountTile.tsx', 'src/services/documents/urgency', false],
  ['src/services/files/FileRepository.ts', 'src/ui_kit/toasts/toasts', false],
  ['src/models/dates.ts', 'src/state/Session', false],
  ['src/ui_kit/texts/keys.ts', 'assets/languages/vi/common.json', true],
  ['src/network/envelope.test.ts', 'practice_bank/server', false],
  ['src/elsewhere/file.ts', 'src/models/dates', false],
])('%s imports %s: %s', (file, target, allowed) => {
  expect(mayImport(file, target)).toBe(allowed)
})
