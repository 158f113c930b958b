import { expect, test } from 'vitest'
import { StaffContact } from '../../../services/people/StaffContact'
import type { SignerNode } from '../../../services/sign/SignerNode'
import { type DropPlace, moved, type Steps, signerGroups, without, withSigner } from './signerSteps'

/** Makes steps from a text like 'a b [c d]'. It is the turn of `a`, and those in brackets sign at the same time. */
function order(text: string): Steps {
  const node = (name: string): SignerNode => ({
    empVhrId: name.charCodeAt(0),
    fullName: name,
    positionName: '',
    textProcessId: name.charCodeAt(0) + 100,
    children: [],
    isCurrent: name === 'a',
    isPending: name !== 'a',
    isSigned: false,
  })
  return [...text.matchAll(/\[(.*?)\]|\w/g)].map(([name, members]) =>
    members ? { ...node('?'), fullName: '', children: members.split(' ').map(node) } : node(name),
  )
}

const shown = (steps: Steps) =>
  steps
    .map(({ fullName, children }) => fullName || `[${children.map((member) => member.fullName).join(' ')}]`)
    .join(' ')

const find = (steps: Steps, name: string) =>
  steps.flatMap((step) => [step, ...step.children]).find(({ fullName }) => fullName === name) as SignerNode

test.each<[string, string, DropPlace['side'], string, string, string]>([
  ['a b c d', 'b', 'onto', 'c', 'a [c b] d', 'a c b d'],
  ['a b c d', 'd', 'onto', 'b', 'a [b d] c', 'a b d c'],
  ['a b c d', 'b', 'before', 'd', 'a c b d', 'a c b d'],
  ['a b c d', 'd', 'before', 'b', 'a d b c', 'a d b c'],
  ['a b c d', 'b', 'after', 'd', 'a c d b', 'a c d b'],
  ['a b c d', 'b', 'onto', 'b', 'a b c d', 'a b c d'],
  ['a [b c] d', 'b', 'before', 'd', 'a c b d', 'a c b d'],
  ['a [b c] d', 'd', 'onto', 'b', 'a [b d c]', 'a [b d c]'],
  ['a [b c] d', 'b', 'onto', 'c', 'a [c b] d', 'a [c b] d'],
  ['a [b c] d e', 'e', 'before', 'c', 'a [b e c] d', 'a [b e c] d'],
])('in "%s", %s moves %s %s', (before, name, side, target, inParallel, inLine) => {
  const steps = order(before)
  const place = { side, target: find(steps, target) }
  expect(shown(moved(steps, find(steps, name), place, true))).toBe(inParallel)
  expect(shown(moved(steps, find(steps, name), place, false))).toBe(inLine)
})

test('the only member left in a group becomes a step again', () => {
  const steps = order('a [b c] d')
  expect(shown(without(steps, find(steps, 'b')))).toBe('a c d')
})

test('adds people at the end or before the last signer, and sends only the steps that are still to come', () => {
  const add = (steps: Steps, staffId: number, keepsLast: boolean) =>
    withSigner(steps, new StaffContact({ staffId, fullName: `${staffId}` }), keepsLast)
  const steps = order('d a [b c]')
  expect(shown(add(add(steps, 1, true), 2, true))).toBe('d a 1 2 [b c]')
  expect(shown(add([], 1, true))).toBe('1')
  expect(signerGroups(add(steps, 1, false))).toEqual([
    [
      { empVhrId: 98, textProcessId: 198 },
      { empVhrId: 99, textProcessId: 199 },
    ],
    [{ empVhrId: 1, textProcessId: null }],
  ])
  expect(signerGroups(order('b c'))).toHaveLength(2)
  // Groups are listed after all people who sign alone. So a group below the present step may already have signed.
  const [present, ...others] = order('a [b c] d')
  const signed = (step: SignerNode) => ({ ...step, isSigned: true })
  const isGroup = ({ children }: SignerNode) => children.length > 0
  const afterGroup = others.map((step) =>
    isGroup(step) ? { ...step, children: step.children.map(signed) } : step,
  )
  expect(signerGroups([present as SignerNode, ...afterGroup])).toEqual([
    [{ empVhrId: 100, textProcessId: 200 }],
  ])
})
