import { expect, test } from 'vitest'
import { UserInfo } from '../../models/UserInfo'
import { DetailSignModel } from '../../services/sign/DetailSignModel'
import type { SignerNode } from '../../services/sign/SignerNode'
import { DigitalSignInfoModel } from '../../services/sign/SignInfoModel'
import { WebSignStep } from '../../services/sign/WebSignStep'
import { endsWithFinalSigner, signerNodes } from './signerOrder'

const step = (empVhrId: number, signLevel: number, signLevelParallel: number | null = null, state = 0) =>
  new DigitalSignInfoModel({ empVhrId, signLevel, signLevelParallel, state })

const placeOf = ({ isCurrent, isPending }: SignerNode) =>
  [isCurrent && 'current', isPending && 'pending'].filter(Boolean).join()

test('tells who is before, at and after the present step', () => {
  const nodes = signerNodes(
    [step(1, 1, null, 4), step(2, 2), step(3, 3)],
    new DetailSignModel({ signLevel: 2 }),
  )
  expect(nodes.map(placeOf)).toEqual(['', 'current', 'pending'])
  expect(nodes.map(({ isSigned }) => isSigned)).toEqual([true, false, false])
})

test('people who sign at the same time are one step, and in parallel mode its level counts', () => {
  const detail = new DetailSignModel({ signLevel: -1, signLevelParallel: 4 })
  const [group, other, lost] = signerNodes(
    [step(1, 9, 4, 4), step(2, 9, 4), step(3, 9, 5), step(5, 9)],
    detail,
  )
  expect(group).toMatchObject({ empVhrId: 0, fullName: '', isCurrent: true, isSigned: false })
  expect(group?.children.map(({ empVhrId, isSigned }) => [empVhrId, isSigned])).toEqual([
    [1, true],
    [2, false],
  ])
  expect(other && placeOf(other)).toBe('pending')
  // This step has no parallel level.
  expect(lost && placeOf(lost)).toBe('')
})

test('tells whether the last signer may only sign last', () => {
  const steps = [
    new WebSignStep({ empVhrId: 7, signLevel: 3 }),
    new WebSignStep({ empVhrId: 6, signLevel: 1 }),
  ]
  const ends = (employeeId: number) => endsWithFinalSigner(steps, [new UserInfo({ employeeId })])
  expect([ends(7), ends(6)]).toEqual([true, false])
  expect(endsWithFinalSigner([], [new UserInfo()])).toBe(false)
})
