import { DocumentFilterCatalog } from '../../models/DocumentFilterCatalog'
import { PeopleInCharge, PicListRequest } from '../../models/PeopleInCharge'
import { PageDataCommon, type PageRequest } from '../../models/paging'
import { parseInOrder } from '../../models/parseInOrder'
import { int, list } from '../../models/record'
import { UserInfo } from '../../models/UserInfo'
import { ApiClient } from '../../network/ApiClient'
import { askTwice } from '../../network/askTwice'
import { ResponseCommon, SignErrorDataMessage } from '../../network/envelopes'
import type { ServicePath } from '../../network/servicePaths'
import type { Page } from '../../state/PagedList'
import { registry } from '../../state/ServiceRegistry'
import { DetailFileAttach } from '../files/DetailFileAttach'
import { FileModel } from '../files/FileModel'
import { ApprovalWaitingStatus } from './ApprovalWaitingStatus'
import { DataCommonDetail } from './DataCommonDetail'
import { DetailSignModel } from './DetailSignModel'
import { DigitalSignModel } from './DigitalSignModel'
import { LeaderAssistants } from './LeaderAssistants'
import { LevelBookMapping } from './LevelBookMapping'
import { signAnswer } from './SignAnswer'
import { SignConfiguration } from './SignConfiguration'
import { SignInfoModel } from './SignInfoModel'
import { type SignListSearch, signListRequest } from './signListRequest'
import type {
  FlashSignHandover,
  Signature,
  SignaturesOfList,
  SignaturesOfTexts,
  SignerOrder,
} from './signRequests'
import { AdditionalRequestEntry, RequestCaType } from './TextRequests'
import type {
  AdditionalRequest,
  AssistantChange,
  CommentCorrection,
  OpinionAnswer,
  OpinionQuestion,
} from './textActions'
import { WebSignStep } from './WebSignStep'

export class SignRepository {
  constructor(private readonly client = registry.get(ApiClient)) {}

  /** What the filter of a list offers. The document lists ask with `web` for kind 6, the signing lists for 0. */
  async filterTexts(
    kind: number,
    { web = false, signal }: { web?: boolean; signal?: AbortSignal } = {},
  ): Promise<DocumentFilterCatalog> {
    const path = web ? 'text/v1.0/web/text/filter' : 'sign/v1.0/text/filter'
    return DocumentFilterCatalog.fromJson(
      await this.client.ask(path, `${kind}`, { parse: parseInOrder, signal }),
    )
  }

  /** Who is in charge of these documents, under titles. */
  async getPicList(ids: readonly number[], type: number, signal?: AbortSignal) {
    const body = new PicListRequest({ type, ids })
    return PeopleInCharge.listFromJson(await this.client.ask('text/v1.0/pic-list', body, { signal }))
  }

  // ---- the lists ----

  /** The texts in a part of a tab. Only the data of the reply counts, whatever its code says. */
  async getSignHomeList(
    { page, size }: PageRequest,
    search: SignListSearch,
    signal?: AbortSignal,
  ): Promise<Page<DigitalSignModel>> {
    const { path, body } = signListRequest(search)
    const reply = await askTwice(() => this.client.post(path, body, { query: { page, size }, signal }))
    const { content, totalElements } = PageDataCommon.fromJson(reply.decodedData())
    return { rows: DigitalSignModel.listFromJson(content), total: totalElements }
  }

  /** What signers may answer, by kinds of texts. */
  async getSignOptions(signal?: AbortSignal) {
    return SignConfiguration.listFromJson(
      await this.client.ask('text/v1.0/get-sign-option', undefined, { signal }),
    )
  }

  /** In how far these texts can be signed together: 0 in every way. */
  async getSignTypes(textIds: readonly number[]) {
    const body = `[${textIds.join(', ')}]`
    const type = await this.client.ask('text/v1.0/sign-type', body, { parse: (text) => text })
    return /^\d+$/.test(`${type}`) ? Number(type) : 1
  }

  /** How far the person's signatures in the background have got. */
  async getApprovalWaiting(signal?: AbortSignal) {
    const reply = await this.client.post('sign/v1.0/approval-waiting', '""', { signal })
    return ApprovalWaitingStatus.fromJson(reply.decodedData())
  }

  // ---- an open text. Before its turn the services have other paths for it. ----

  /** Refused with "1234" or "4001" when the person may not read it. Other codes may bring the text all the same. */
  async getSignDetail({ textId, isBefore }: OpenedText, signal?: AbortSignal) {
    const path = isBefore ? 'text/v1.0/detail-by-id-before' : 'text/v1.0/detail-by-id'
    return askTwice(async () => {
      const reply = await this.client.post(path, { textId: `${textId}` }, { signal })
      if (['1234', '4001'].includes(reply.errorCode)) throw new Error('error get', { cause: reply })
      return DetailSignModel.fromJson(reply.decodedData())
    })
  }

  async getSignInfo({ textId, isBefore }: OpenedText, signal?: AbortSignal) {
    const path = isBefore ? 'text/v1.0/sign-info-before' : 'text/v1.0/sign-info'
    return askTwice(async () =>
      SignInfoModel.fromJson(await this.#dataOf(path, { textId: `${textId}` }, signal)),
    )
  }

  async getDetailAttachments({ textId, isBefore }: OpenedText, signal?: AbortSignal) {
    const path = isBefore ? 'text/v1.0/detail-attach-by-id-before' : 'text/v1.0/detail-attach-by-id'
    return askTwice(async () => DetailFileAttach.fromJson(await this.#dataOf(path, textId, signal)))
  }

  /** The signers' own steps, which they may correct. */
  async getWebSignInfo(textId: number, signal?: AbortSignal) {
    return WebSignStep.listFromJson(await this.client.ask('text/v1.0/web/sign-info', { textId }, { signal }))
  }

  async getAdditionalRequestHistory(textId: number, signal?: AbortSignal) {
    const path = 'text/v1.0/web/request-additional/history'
    return AdditionalRequestEntry.listFromJson(await this.client.ask(path, textId, { signal }))
  }

  async getRequestCaTypes(textIds: readonly number[], signal?: AbortSignal) {
    const reply = await this.client.ask('text/v1.0/get-request-ca-type', textIds, { signal })
    return RequestCaType.listFromJson((reply as { requestCaTextDTOS?: unknown }).requestCaTextDTOS ?? [])
  }

  /** The ways of signing that the service takes for a text; none where it doesn't say. */
  async findSignType(textId: number, signal?: AbortSignal): Promise<readonly number[]> {
    const body = { textId: `${textId}` }
    const reply = await this.client.post('text/v1.0/find-sign-type', body, { signal })
    const isTold = reply.isSuccess || reply.errorCode === '200'
    return list(int()).read((isTold && reply.decodedData()) || [], 'sign types')
  }

  /** Who may sign last in these hierarchies. */
  async getSignerEnd(hierarchyIds: readonly number[], signal?: AbortSignal) {
    const path = 'text/config-hierarchy/v1.0/get-signer-end'
    return UserInfo.listFromJson(await this.client.ask(path, hierarchyIds, { signal }))
  }

  /** Marks an unmarked text, and takes the mark from a marked one. */
  async markImportant(textId: number) {
    await this.client.ask('text/v1.0/text-mark-important', textId)
  }

  /** Reminds those whose turn it is. */
  async pushNotification(textId: number) {
    await this.client.ask('text/v1.0/notification/push', { textId })
  }

  /** Sends a rejected text on its way again. The service may say no inside of a reply that says yes. */
  async restoreText(textId: number) {
    const reply = await this.client.post('sign/v1.0/restore-text', textId)
    const { errorCode, message } = SignErrorDataMessage.parse(reply.data)
    if (reply.isSuccess && errorCode === '0') return
    throw new Error('error get', { cause: new ResponseCommon({ errorCode, message }) })
  }

  // ---- opinions, further papers, who works on it ----

  async askOpinion(question: OpinionQuestion) {
    await this.client.ask('text/v1.0/ask-opinion', question)
  }

  async giveOpinion(answer: OpinionAnswer) {
    await this.client.ask('text/v1.0/give-opinion', answer)
  }

  /** The files of the one who asks for an opinion. */
  async getOpinionFiles(textId: number, signal?: AbortSignal) {
    return FileModel.listFromJson(
      (await this.client.ask('text/v1.0/list-opinion-file', textId, { signal })) ?? [],
    )
  }

  /** Sends the text back for further papers, until a day such as "2024-03-05". */
  async requestAdditional(request: AdditionalRequest) {
    await this.client.ask('text/v1.0/web/request-additional', request)
  }

  /** Those who may work on a leader's texts. */
  async getAssistants(leaderId: number, signal?: AbortSignal) {
    const path = 'config/assistant/get-all-assistant-v1'
    const found = await this.client.ask(path, { leaderId, type: 8 }, { signal })
    return LeaderAssistants.listFromJson(found ?? [])[0]?.assistantDTOList ?? []
  }

  async changeAssistant(change: AssistantChange) {
    await this.client.ask('sign/v1.0/change-assistant', change)
  }

  /** Corrects what the person said in an own step. */
  async updateComment(correction: CommentCorrection) {
    const reply = await this.client.post('sign/v1.0/update-comment', correction)
    if (!reply.isSuccess && reply.errorCode !== '200') throw new Error('error get', { cause: reply })
  }

  // ---- how a text is classified ----

  async getTextDetail(textId: number, signal?: AbortSignal) {
    return DataCommonDetail.fromJson(await this.client.ask('text/v1.0/detail', { textId }, { signal }))
  }

  async getLevelBookMapping(signal?: AbortSignal) {
    const path = 'text/v1.0/mapping-level-book'
    return LevelBookMapping.listFromJson(await askTwice(() => this.client.ask(path, undefined, { signal })))
  }

  async updateDetail(classification: Classification) {
    await this.client.ask('text/v1.0/update-detail', classification)
  }

  // ---- signatures. The services need their time, and say more about a refusal than others. ----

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

  /** The data of the reply, whatever its code says. */
  async #dataOf(path: ServicePath, body: unknown, signal?: AbortSignal) {
    return (await this.client.post(path, body, { signal })).decodedData()
  }
}

/** An empty list stands for all, and here -1 doesn't. */
const allOr = (values: readonly number[]) => (values.includes(-1) ? [] : values)

export interface OpenedText {
  readonly textId: number
  /** The person's turn is still to come. */
  readonly isBefore: boolean
}

/** Goes out in this order. */
export interface Classification {
  /** Whose unit promulgates the text, as `promulgatorId`. */
  readonly promulgateId: number
  readonly isAutoPromulgate: boolean
  readonly textId: number
  readonly priorityId: number
  readonly userUpdatePriority: number
  readonly cvPriorityReasonId: number | null
  readonly reasonSla: string | null
  readonly areaId: number
  readonly securityTypeId: number
  readonly typeId: number
  readonly code: string
  readonly levelId: number | null
  readonly promulgateTypeId: number | null
  readonly promulgatorId: number
  readonly typeBookPromulgateId: number | null
}
