import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { LateAnswer } from '../../state/LateAnswer'
import { SuggestionController } from './SuggestionController'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

test('only the suggestions for the last text are shown', async () => {
  const answers = new Map([
    ['ng', new LateAnswer<string[]>()],
    ['ngu', new LateAnswer<string[]>()],
  ])
  const asked: string[] = []
  const find = (text: string) => {
    asked.push(text)
    return answers.get(text)?.promise ?? []
  }
  const controller = new SuggestionController<string>()
  void controller.textChanged('n', find)
  await vi.advanceTimersByTimeAsync(200)
  void controller.textChanged('ng', find)
  await vi.advanceTimersByTimeAsync(300)
  void controller.textChanged('ngu', find)
  await vi.advanceTimersByTimeAsync(300)
  expect(asked).toEqual(['ng', 'ngu'])

  answers.get('ng')?.resolve(['Ngân'])
  await vi.advanceTimersByTimeAsync(0)
  expect(controller.state).toEqual({ suggestions: [], status: 'searching' })
  answers.get('ngu')?.resolve(['Nguyên'])
  await vi.advanceTimersByTimeAsync(0)
  expect(controller.state).toEqual({ suggestions: ['Nguyên'], status: 'ready' })
})

test('a failed search removes the suggestions of the search before', async () => {
  const controller = new SuggestionController<string>()
  await controller.textChanged('', () => ['Ngân'])
  void controller.textChanged('ngu', () => Promise.reject(new Error('out of order')))
  await vi.advanceTimersByTimeAsync(300)
  expect(controller.state).toEqual({ suggestions: [], status: 'failed' })
})
