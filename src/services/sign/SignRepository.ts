import { DocumentFilterCatalog } from '../../models/DocumentFilterCatalog'
import { PeopleInCharge, PicListRequest } from '../../models/PeopleInCharge'
import { type PageRequest, pageOf } from '../../models/paging'
import { parseInOrder } from '../../models/parseInOrder'
import { UserInfo } from '../../models/UserInfo'
import { ApiClient } from '../../network/ApiClient'
import { askTwice } from '../../network/askTwice'
import { ResponseCommon } from '../../network/envelopes'
import type { ServicePath } from '../../network/servicePaths'
import type { Page } from '../../state/PagedList'
import { registry } from '../../state/ServiceRegistry'
import { DetailFileAttach } from '../files/DetailFileAttach'
import { ApprovalWaitingStatus } from './ApprovalWaitingStatus'
import { DataCommonDetail } from './DataCommonDetail'
import { DetailSignModel } from './DetailSignModel'
import { DigitalSignModel } from './DigitalSignModel'
import { explanationOf } from './explanationOf'
import { LevelBookMapping } from './LevelBookMapping'
import { SignConfiguration } from './SignConfiguration'
import { SignInfoModel } from './SignInfoModel'
import { type SignListSearch, signListRequest } from './signListRequest'
import { AdditionalRequestEntry, RequestCaType } from './TextRequests'
import { WebSignStep } from './WebSignStep'

export class SignRepository {
  constructor(private readonly client = registry.get(ApiClient)) {}

  /**
   * Returns the choices for the filter of a list. Document lists use `web` and the kind 6, lists of texts to sign use
   * the kind 0.
   */
  async filterTexts(
    kind: number,
    { web = false, signal }: { web?: boolean; signal?: AbortSignal } = {},
  ): Promise<DocumentFilterCatalog> {
    const path = web ? 'text/v1.0/web/text/filter' : 'sign/v1.0/text/filter'
    return DocumentFilterCatalog.fromJson(
      await this.client.ask(path, `${kind}`, { parse: parseInOrder, signal }),
    )
  }

  /** Returns the people who are in charge of a text, in groups with a title. `ids` and `type` come from a `Pic`. */
  async getPicList(ids: readonly number[], type: number, signal?: AbortSignal) {
    const body = new PicListRequest({ type, ids })
    return PeopleInCharge.listFromJson(await this.client.ask('text/v1.0/pic-list', body, { signal }))
  }

  // ---- the lists ----

  /** Returns the texts in a part of a tab, even if the reply has an error code. */
  async getSignHomeList(
    { page, size }: PageRequest,
    search: SignListSearch,
    signal?: AbortSignal,
  ): Promise<Page<DigitalSignModel>> {
    const { path, body } = signListRequest(search)
    const reply = await askTwice(() => this.client.post(path, body, { query: { page, size }, signal }))
    return pageOf(DigitalSignModel, reply.decodedData())
  }

  async getSignOptions(signal?: AbortSignal) {
    return SignConfiguration.listFromJson(
      await this.client.ask('text/v1.0/get-sign-option', undefined, { signal }),
    )
  }

  /** Returns 0 if the bank's own authority can sign these texts together. Otherwise only other authorities can. */
  async getSignTypes(textIds: readonly number[]) {
    const body = `[${textIds.join(', ')}]`
    const type = await this.client.ask('text/v1.0/sign-type', body, { parse: (text) => text })
    return /^\d+$/.test(`${type}`) ? Number(type) : 1
  }

  /** Returns the progress of the person's signatures in the background. */
  async getApprovalWaiting(signal?: AbortSignal) {
    const reply = await this.client.post('sign/v1.0/approval-waiting', '""', { signal })
    return ApprovalWaitingStatus.fromJson(reply.decodedData())
  }

  // ---- an open text. The services have other paths for it before it is the person's turn. ----

  /** Throws if the person may not read the text. Replies with other error codes may still contain it. */
  async getSignDetail({ textId, isBefore }: OpenedText, signal?: AbortSignal) {
    const path = isBefore ? 'text/v1.0/detail-by-id-before' : 'text/v1.0/detail-by-id'
    return askTwice(async () => {
      const reply = await this.client.post(path, { textId: `${textId}` }, { signal })
      if (unreadable.includes(reply.errorCode)) throw new Error('error get', { cause: reply })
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

  /** Returns the people who may sign last in these hierarchies. */
  async getSignerEnd(hierarchyIds: readonly number[], signal?: AbortSignal) {
    const path = 'text/config-hierarchy/v1.0/get-signer-end'
    return UserInfo.listFromJson(await this.client.ask(path, hierarchyIds, { signal }))
  }

  /** Marks a text as important. If it is marked already, removes the mark. */
  async markImportant(textId: number) {
    await this.client.ask('text/v1.0/text-mark-important', textId)
  }

  /** Reminds the people whose turn it is. */
  async pushNotification(textId: number) {
    await this.client.ask('text/v1.0/notification/push', { textId })
  }

  /** Submits a rejected text again. The data of a successful reply may still contain a refusal. */
  async restoreText(textId: number) {
    const reply = await this.client.post('sign/v1.0/restore-text', textId)
    const { errorCode, message } = explanationOf(reply)
    if (reply.isSuccess && (errorCode === '0' || errorCode === '000')) return
    const code = reply.isSuccess ? errorCode : reply.errorCode
    throw new Error('error get', { cause: new ResponseCommon({ errorCode: code, message }) })
  }

  // ---- how a text is classified ----

  async getTextDetail(textId: number, signal?: AbortSignal) {
    return DataCommonDetail.fromJson(await this.client.ask('text/v1.0/detail', { textId }, { signal }))
  }

  /**
   * Returns the books for promulgated texts. Callers have to handle a refusal: people can promulgate a text without the
   * books, but not classify it.
   */
  async getLevelBookMapping(signal?: AbortSignal) {
    const path = 'text/v1.0/mapping-level-book'
    return LevelBookMapping.listFromJson(await askTwice(() => this.client.ask(path, undefined, { signal })))
  }

  async updateDetail(classification: Classification) {
    await this.client.ask('text/v1.0/update-detail', classification)
  }

  /** Returns the data of the reply, whatever its code is. */
  async #dataOf(path: ServicePath, body: unknown, signal?: AbortSignal) {
    return (await this.client.post(path, body, { signal })).decodedData()
  }
}

/** The codes for a text that the person may not read, or that has been withdrawn. The reply says why. */
export const unreadable: readonly string[] = ['1234', '4001']

export interface OpenedText {
  readonly textId: number
  /** Whether the person's turn to sign is still to come. */
  readonly isBefore: boolean
}

/** Write the properties in this order, as the service expects them. */
export interface Classification {
  /** The unit that promulgates the text. `promulgatorId` contains the same id. */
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
