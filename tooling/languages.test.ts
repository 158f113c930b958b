import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, onTestFinished, test } from 'vitest'
import { joinTexts } from './languages.ts'

test('the text files of all areas are joined to one file for each language', () => {
  const folder = textFiles({
    'vi/common.json': '{ "accept": "Đồng ý", "day": { "monday": "Thứ hai" } }',
    'vi/tasks.json': '{ "task": "Công việc" }',
    'en/common.json': '{ "accept": "Accept", "day": { "monday": "Monday" } }',
    'en/tasks.json': '{ "task": "Task" }',
  })
  expect(joinTexts(folder)).toEqual({
    vi: { accept: 'Đồng ý', day: { monday: 'Thứ hai' }, task: 'Công việc' },
    en: { accept: 'Accept', day: { monday: 'Monday' }, task: 'Task' },
  })
})

test.each([
  ['missing in one language', '{ "a": "A" }', '{}', '{ "a": "A", "b": "B" }', '"b" is missing in vi'],
  ['missing in a group', '{ "day": { "a": "A" } }', '{}', '{ "day": {} }', '"day.a" is missing in en'],
  ['twice in one file', '{ "a": "A", "a": "B" }', '{}', '{ "a": "A" }', '"a" stands twice'],
  ['in two files', '{ "a": "A" }', '{ "a": "A" }', '{ "a": "A" }', '"a" of .* stands in another file too'],
])('a key %s fails the build', (_, vi, viTasks, en, message) => {
  const folder = textFiles({ 'vi/common.json': vi, 'vi/tasks.json': viTasks, 'en/common.json': en })
  expect(() => joinTexts(folder)).toThrow(new RegExp(message))
})

test('every text of the application exists exactly once in each language', () => {
  expect(() => joinTexts()).not.toThrow()
})

test('a key may occur again in another group, or as a text', () => {
  const texts = '{ "a": { "x": "y" }, "b": { "x": "\\"x\\": {" }, "x": "a" }'
  expect(joinTexts(textFiles({ 'vi/a.json': texts, 'en/a.json': texts })).vi).toEqual(JSON.parse(texts))
})

function textFiles(files: Record<string, string>) {
  const folder = mkdtempSync(join(tmpdir(), 'tessel-texts-'))
  onTestFinished(() => rmSync(folder, { recursive: true }))
  for (const [file, text] of Object.entries(files)) {
    mkdirSync(join(folder, file, '..'), { recursive: true })
    writeFileSync(join(folder, file), text)
  }
  return folder
}
