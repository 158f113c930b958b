import { int, list } from '../../models/record'
import { ApiClient } from '../../network/ApiClient'
import { registry } from '../../state/ServiceRegistry'
import { signAnswer } from './SignAnswer'
import type {
  FlashSignHandover,
  Signature,
  SignaturesOfList,
  SignaturesOfTexts,
  SignerOrder,
} from './signRequests'

/** Signatures and rejections. The services need their time, and say more about a refusal than others. */
export class SigningRepository {
  constructor(private readonly client = registry.get(ApiClient)) {}

  /** The ways of signing that the service takes for a text; none where it doesn't say. */
  async findSignType(textId: number, signal?: AbortSignal): Promise<readonly number[]> {
    const body = { textId: `${textId}` }
    const reply = await this.client.post('text/v1.0/find-sign-type', body, { signal })
    const isTold = reply.isSuccess || reply.errorCode === '200'
    return list(int()).read((isTold && reply.decodedData()) || [], 'sign types')
  }

  approve({ signType, comment, textId, voteResult, files }: Signature) {
    const body = { signType, comment, textId, voteResult, deviceId: null, caInfoId: null, files }
    return signAnswer(this.client.post('sign/v1.0/approve', body, { timeout: 120_000 }))
  }

  approveMultipleSign({ signType, comment, textIds }: SignaturesOfTexts) {
    const body = { signType, comment, textIds: textIds.map(String), deviceId: '', caInfoId: null }
    return signAnswer(this.client.post('sign/v1.0/approve-multiple-sign', body, { timeout: 300_000 }))
  }

  /** The bank goes on with it in the background. */
  approveAll({ states, priorities, dataSize, ...list }: SignaturesOfList) {
    const body = { ...list, states: allOr(states), priorities: allOr(priorities), dataSize, mediaType: 5 }
    return signAnswer(this.client.post('sign/v1.0/approve-all', body, { timeout: 120_000 }))
  }

  reject({ comment, textId, files }: Pick<Signature, 'comment' | 'textId' | 'files'>) {
    return signAnswer(this.client.post('sign/v1.0/reject', { comment, textId, files }))
  }

  async addSigners(order: SignerOrder) {
    await this.client.ask('sign/v1.0/add-signers', order, { parse: (text) => text })
  }

  async transferUserSign(handover: FlashSignHandover) {
    await this.client.ask('sign/v1.0/transfer-user-sign', handover, { parse: (text) => text })
  }
}

/** An empty list stands for all, and here -1 doesn't. */
const allOr = (values: readonly number[]) => (values.includes(-1) ? [] : values)
