import { join } from 'node:path'
import { expect, test } from 'vitest'
import { forbiddenImports, mayImport } from './layers.ts'

test('imports go only downwards, and never from one feature to another', () => {
  expect(forbiddenImports(join(import.meta.dirname, '..'))).toEqual([])
})

test.each([
  ['src/app/main.tsx', 'src/features/tasks/routes', true],
  ['src/features/tasks/TaskScreen.tsx', 'src/features/tasks/rules', true],
  ['src/features/tasks/TaskScreen.tsx', 'src/features/documents/rules', false],
  ['src/features/tasks/TaskScreen.tsx', 'src/signin/AuthRepository', true],
  ['src/signin/LoginScreen.tsx', 'src/miniprogram/host', false],
  ['src/models/dates.ts', 'src/state/Session', false],
  ['src/ui_kit/texts/keys.ts', 'assets/languages/vi/common.json', true],
  ['src/network/envelope.test.ts', 'practice_bank/server', false],
  ['src/elsewhere/file.ts', 'src/models/dates', false],
])('%s imports %s: %s', (file, target, allowed) => {
  expect(mayImport(file, target)).toBe(allowed)
})
