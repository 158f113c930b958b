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

test('a field can change another one, and a form with its first values again counts as unchanged', () => {
  form.changed({ leader: 'A' })
  expect(form.state).toMatchObject({ values: { leader: 'A', code: 'A/1' }, isChanged: true })
  form.changed({ code: '7' })
  form.changed({ leader: 'A' })
  expect(form.state.values.code).toBe('7')
  form.changed({ leader: '' })
  form.changed({ code: '' })
  expect(form.state.isChanged).toBe(false)
})

test('a restored draft replaces only the fields that the person had changed', () => {
  form.changed({ leader: 'A' })
  form.changed({ code: '7' })
  const anew = new FormController<Leave>(
    { ...stored, content: 'new' },
    { follow: (values) => ({ ...values, code: '' }) },
  )
  anew.restored(form.changes)
  expect(anew.state).toMatchObject({ values: { leader: 'A', code: '7', content: 'new' }, isChanged: true })
})

const stored: Leave = { leader: 'A', content: 'B', code: 'C' }
const ownContent = { content: 'own' }

test.each<[string, Partial<Leave>, Partial<Leave>, Partial<Leave> | null]>([
  ['nothing', ownContent, {}, null],
  ['spaces alone', ownContent, { code: ' C ' }, null],
  ['the same', ownContent, ownContent, null],
  ['another field', ownContent, { code: 'new' }, { content: 'own', code: 'new' }],
  ['the same field', ownContent, { content: 'new' }, ownContent],
  [
    'the same and another field',
    ownContent,
    { content: 'own', code: 'new' },
    { content: 'own', code: 'new' },
  ],
])('if somebody else has changed %s, the form keeps what the person has changed', (_, own, theirs, shown) => {
  const form = new FormController(stored)
  form.changed(own)
  const now = { ...stored, ...theirs }
  expect(form.overtaken(now)).toBe(shown !== null)
  expect(form.state.values).toEqual({ ...stored, ...own, ...shown })
  expect(toasts.show).toHaveBeenCalledTimes(shown ? 1 : 0)
  // The person has now seen the new values. So the form can be sent next time, unless the record changes again.
  expect(form.overtaken(now)).toBe(false)
  expect(form.overtaken({ ...now, leader: 'new' })).toBe(true)
  expect(form.overtaken({ ...now, leader: 'new' })).toBe(false)
})

test('values that were sent from this form do not count as a change by somebody else', () => {
  const form = new FormController(stored)
  form.changed({ content: 'first' })
  expect(form.overtaken(stored)).toBe(false)
  form.changed({ content: 'second' })
  expect(form.overtaken({ ...stored, content: 'first' })).toBe(false)
  expect(form.state.values.content).toBe('second')
})

test('only changes to the values that are sent count', () => {
  const form = new FormController(stored)
  const sent = ({ content }: Leave) => content
  expect(form.overtaken({ ...stored, leader: 'new' }, sent)).toBe(false)
  expect(form.overtaken({ ...stored, content: 'new' }, sent)).toBe(true)
})
