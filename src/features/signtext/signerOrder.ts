import type { UserInfo } from '../../models/UserInfo'
import { groupStepsByParallelLevel } from '../../services/documents/groupStepsByParallelLevel'
import type { DetailSignModel } from '../../services/sign/DetailSignModel'
import type { SignerNode } from '../../services/sign/SignerNode'
import type { DigitalSignInfoModel } from '../../services/sign/SignInfoModel'
import type { WebSignStep } from '../../services/sign/WebSignStep'

/**
 * Whether several people may sign at the same time. Then `signLevel` is -1, and `signLevelParallel` holds the present
 * step.
 */
export const isInParallelMode = ({ signLevel }: DetailSignModel) => signLevel === -1

/** Returns the order in which people sign a text, and who has already signed. */
export function signerNodes(
  steps: readonly DigitalSignInfoModel[],
  detail: DetailSignModel,
): readonly SignerNode[] {
  const isParallel = isInParallelMode(detail)
  const present = isParallel ? detail.signLevelParallel : detail.signLevel
  const nodeOf = (step: DigitalSignInfoModel): SignerNode => {
    const { empVhrId, fullName, positionName, textProcessId } = step
    const place = isParallel ? step.signLevelParallel : step.signLevel
    return {
      ...{ empVhrId, fullName, positionName, textProcessId },
      children: [],
      isCurrent: place === present,
      isPending: place !== null && place > present,
      isSigned: step.state === 4,
    }
  }
  return groupStepsByParallelLevel(steps).flatMap((group) => {
    const [first] = group
    if (!first) return []
    const node = nodeOf(first)
    return group.length === 1 ? node : { ...node, ...nobody, children: group.map(nodeOf) }
  })
}

const nobody = {
  empVhrId: 0,
  fullName: '',
  positionName: '',
  textProcessId: null,
  isSigned: false,
}

/** Whether the last signer is a person who may only sign last. */
export function endsWithFinalSigner(steps: readonly WebSignStep[], finalSigners: readonly UserInfo[]) {
  const last = [...steps].sort((one, other) => (one.signLevel ?? 0) - (other.signLevel ?? 0)).at(-1)
  return finalSigners.some(({ employeeId }) => employeeId === last?.empVhrId)
}
