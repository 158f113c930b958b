import type { StaffContact } from '../../../services/people/StaffContact'
import type { SignerNode } from '../../../services/sign/SignerNode'
import type { OrderedSigner } from '../../../services/sign/signRequests'

// The order of signers while people change it. Each function returns a new order.

export type Steps = readonly SignerNode[]

/** The place where a signer was dropped: onto another signer, or into the gap before or after one. */
export interface DropPlace {
  readonly side: 'before' | 'onto' | 'after'
  /** A step, or one of the people in a group. */
  readonly target: SignerNode
}

/**
 * Moves a signer to another place. A signer who was dropped onto a step signs at the same time as that step if
 * `isParallel`, and otherwise after it.
 */
export function moved(steps: Steps, signer: SignerNode, place: DropPlace, isParallel: boolean): Steps {
  const { side, target } = place
  if (signer === target) return steps
  // Insert a copy first, then remove the original. So the removal can't shift the new place.
  const copy = { ...signer }
  const putIn = (nodes: Steps) =>
    nodes.flatMap((node) => {
      if (node !== target) return node
      return side === 'before' ? [copy, node] : [node, copy]
    })
  const joinsStep = isParallel && side === 'onto' && steps.includes(target)
  const put = joinsStep
    ? steps.map((step) => (step === target ? groupOf([target, copy]) : step))
    : putIn(steps).map((step) =>
        step.children.includes(target) ? { ...step, children: putIn(step.children) } : step,
      )
  return without(put, signer)
}

/** Removes a signer. If only one member of a group is left, that one becomes a step again. */
export const without = (steps: Steps, signer: SignerNode): Steps =>
  steps.flatMap((step) => {
    if (step === signer) return []
    if (!step.children.includes(signer)) return step
    const children = step.children.filter((member) => member !== signer)
    return children.length > 1 ? { ...step, children } : children
  })

export const withSigner = (steps: Steps, person: StaffContact, keepsLast: boolean): Steps =>
  steps.toSpliced(keepsLast ? -1 : steps.length, 0, signerOf(person))

/** Whether the last step is a group. A single last signer may not become a group: see `AddSignersController`. */
export const endsInGroup = (steps: Steps) => (steps.at(-1)?.children.length ?? 0) > 0

export const membersOf = (step: SignerNode) => (step.children.length > 0 ? step.children : [step])

export const isAdded = ({ textProcessId, children }: SignerNode) =>
  textProcessId === null && children.length === 0

/** Returns the steps to send: the unsigned ones after the present step. */
export const signerGroups = (steps: Steps): readonly (readonly OrderedSigner[])[] =>
  steps
    .slice(steps.findIndex(({ isCurrent }) => isCurrent) + 1)
    .filter((step) => !membersOf(step).every(({ isSigned }) => isSigned))
    .map((step) => membersOf(step).map(({ empVhrId, textProcessId }) => ({ empVhrId, textProcessId })))

const toCome = { isCurrent: false, isPending: true, isSigned: false }

const groupOf = (children: Steps): SignerNode => ({
  ...{ empVhrId: 0, fullName: '', positionName: '', textProcessId: null },
  ...toCome,
  children,
})

const signerOf = ({ staffId, fullName, position, groupName }: StaffContact): SignerNode => ({
  empVhrId: staffId,
  fullName,
  positionName: `${position} - ${groupName}`,
  textProcessId: null,
  ...toCome,
  children: [],
})
