import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { DocumentFilterCatalog } from '../../../models/DocumentFilterCatalog'
import { PromulgateInfo } from '../../../services/documents/PromulgateInfo'
import type { PromulgationRepository } from '../../../services/documents/PromulgationRepository'
import { DetailSignModel } from '../../../services/sign/DetailSignModel'
import { toasts } from '../../../ui_kit/toasts/toasts'
import { PromulgationController } from './PromulgationController'

/** The answers of the service, by security level. */
let answers: Record<number, PendingAnswer>
let promulgation: PromulgationController
const shown = () => {
  const { securityId, registerNumber } = promulgation.form.state.values
  return [securityId, registerNumber, promulgation.state.isNumbering]
}
/** Waits until every answer has been handled. */
const settled = () => new Promise((resolve) => setTimeout(resolve))

beforeEach(() => {
  vi.spyOn(toasts, 'show')
  answers = { 1: pendingAnswer(), 2: pendingAnswer() }
  const getRegisterNumber = (_: number, securityId: number) => answers[securityId]?.promise
  const facts = {
    text: new DetailSignModel({ sTypeId: 1, registerNumberDocument: 15 }),
    ...{ catalog: new DocumentFilterCatalog(), books: [], releases: [], corpus: [] },
    ...{ info: new PromulgateInfo(), keepsBook: false },
  }
  promulgation = new PromulgationController(facts, { getRegisterNumber } as unknown as PromulgationRepository)
})
afterEach(() => vi.restoreAllMocks())

test('the form shows the last security level at once, and then its number, whichever number comes first', async () => {
  promulgation.changed({ securityId: 2 })
  promulgation.changed({ securityId: 1 })
  expect(shown()).toEqual([1, '', true])
  answers[1]?.resolve('16')
  await settled()
  answers[2]?.resolve('27')
  await settled()
  expect(shown()).toEqual([1, '16', false])
})

test('a number that is typed while another one is loading stays', async () => {
  promulgation.changed({ securityId: 2 })
  promulgation.changed({ registerNumber: '5' })
  answers[2]?.resolve('27')
  await settled()
  expect(shown()).toEqual([2, '5', false])
})

test('if the number cannot be loaded, the field stays empty and can be filled in', async () => {
  promulgation.changed({ securityId: 2 })
  answers[2]?.reject(new Error('error get'))
  await settled()
  expect(shown()).toEqual([2, '', false])
  expect(toasts.show).toHaveBeenCalledOnce()
  promulgation.changed({ securityId: 2 })
  expect(promulgation.state.isNumbering).toBe(false)
})

test('after an expired session, official numbers are proposed anew, and their book is chosen again', () => {
  const { form, restored } = promulgation
  const first = form.state.values
  restored({ summary: 'A', registerNumber: '16', symbol: '16/QĐ-' })
  restored({ summary: 'A', securityId: 2 })
  expect(form.state.values).toBe(first)
  restored({ summary: 'A', kind: 3, releaseId: 32 })
  expect(form.state.values).toEqual({ ...first, summary: 'A', kind: 3, releaseId: null })
})

function pendingAnswer() {
  const answer = {} as PendingAnswer
  answer.promise = new Promise((resolve, reject) => Object.assign(answer, { resolve, reject }))
  return answer
}

interface PendingAnswer {
  promise: Promise<string>
  resolve(number: string): void
  reject(error: Error): void
}
