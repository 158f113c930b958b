import { int, list } from '../../models/record'
import { ApiClient } from '../../network/ApiClient'
import type { ServicePath } from '../../network/servicePaths'
import { registry } from '../../state/ServiceRegistry'
import { explanationOf } from './explanationOf'
import type {
  FlashSignHandover,
  Signature,
  SignaturesOfList,
  SignaturesOfTexts,
  SignerOrder,
  SigningDevice,
} from './signRequests'

/** Signs and rejects texts. These services take long, and explain a refusal in more detail than others. */
export class SigningRepository {
  constructor(private readonly client = registry.get(ApiClient)) {}

  /** Returns the ways in which the service accepts a signature for a text. Empty if it doesn't say. */
  async findSignType(textId: number, signal?: AbortSignal): Promise<readonly number[]> {
    const body = { textId: `${textId}` }
    const reply = await this.client.post('text/v1.0/find-sign-type', body, { signal })
    const isTold = reply.isSuccess || reply.errorCode === '200'
    return list(int()).read((isTold && reply.decodedData()) || [], 'sign types')
  }

  /** If people have to agree on a device, the answer contains what the device needs for that. */
  approve({ signType, comment, textId, voteResult, files, by }: Signature) {
    const body = { signType, comment, textId, voteResult, ...certificateOf(by, null), files }
    return this.#explained('sign/v1.0/approve', body, by ? 300_000 : 120_000)
  }

  approveMultipleSign({ signType, comment, textIds, by }: SignaturesOfTexts) {
    const body = { signType, comment, textIds: textIds.map(String), ...certificateOf(by, '') }
    return this.#explained('sign/v1.0/approve-multiple-sign', body, 300_000)
  }

  /** Signs or rejects all texts that this search finds. The bank does this in the background. */
  approveAll({ states, priorities, dataSize, ...list }: SignaturesOfList) {
    const body = { ...list, states: allOr(states), priorities: allOr(priorities), dataSize, mediaType: 5 }
    return this.#explained('sign/v1.0/approve-all', body, 120_000)
  }

  reject({ comment, textId, files }: Pick<Signature, 'comment' | 'textId' | 'files'>) {
    return this.#explained('sign/v1.0/reject', { comment, textId, files })
  }

  async addSigners(order: SignerOrder) {
    await this.#explained('sign/v1.0/add-signers', order)
  }

  async transferUserSign(handover: FlashSignHandover) {
    await this.client.ask('sign/v1.0/transfer-user-sign', handover)
  }

  async #explained(path: ServicePath, body: unknown, timeout?: number) {
    const reply = await this.client.post(path, body, { timeout })
    const said = explanationOf(reply)
    if (!reply.isSuccess) throw new Error('error get', { cause: reply.with({ message: said.message }) })
    return said
  }
}

/** `none` is the `deviceId` if there is no device. One service expects null, the other "". */
const certificateOf = (by: SigningDevice | undefined, none: '' | null) => ({
  deviceId: by?.deviceId ?? none,
  caInfoId: by?.caInfoId ?? null,
  ...(by?.certificateNumber && { certificateNumber: by.certificateNumber }),
})

/** Replaces -1, which means "all", by an empty list. `approve-all` doesn't accept -1. */
const allOr = (values: readonly number[]) => (values.includes(-1) ? [] : values)
