import { beforeEach, expect, test, vi } from 'vitest'
import { toasts } from '../../ui_kit/toasts/toasts'
import { FormController } from './FormController'
import { type Faults, isBlank } from './faults'

interface Leave {
  readonly leader: string
  readonly content: string
  readonly code: string
}

const faultsOf = ({ leader, content }: Leave): Faults<Leave> => ({
  leader: isBlank(leader) && ['boss', 'not_empty'],
  content: isBlank(content) && 'content_not_empty',
})

let form: FormController<Leave>
const marked = () => Object.entries(form.state.faults).flatMap(([key, fault]) => (fault ? [key] : []))

beforeEach(() => {
  vi.spyOn(toasts, 'show').mockClear()
  form = new FormController<Leave>(
    { leader: '', content: '', code: '' },
    {
      faultsOf,
      follow: (values, changes) => ('leader' in changes ? { ...values, code: `${values.leader}/1` } : values),
    },
  )
})

test('nothing is marked before the first check, then each field until it is right', () => {
  form.changed({ content: ' ' })
  expect(marked()).toEqual([])
  expect(form.checked()).toBe(false)
  expect(marked()).toEqual(['leader', 'content'])
  expect(toasts.show).toHaveBeenCalledOnce()
  form.changed({ leader: 'A' })
  expect(marked()).toEqual(['content'])
  form.changed({ content: 'B' })
  expect(form.checked()).toBe(true)
  form.changed({ content: '' })
  expect(marked()).toEqual(['content'])
  expect(toasts.show).toHaveBeenCalledOnce()
})

test('fields follow others, and what was taken back is no change', () => {
  form.changed({ leader: 'A' })
  expect(form.state).toMatchObject({ values: { leader: 'A', code: 'A/1' }, isChanged: true })
  form.changed({ code: '7' })
  form.changed({ leader: 'A' })
  expect(form.state.values.code).toBe('7')
  form.changed({ leader: '' })
  form.changed({ code: '' })
  expect(form.state.isChanged).toBe(false)
})
