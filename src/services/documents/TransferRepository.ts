import { type PageRequest, pageOf } from '../../models/paging'
import { SysOrganization, UserInfo } from '../../models/UserInfo'
import { ApiClient } from '../../network/ApiClient'
import { registry } from '../../state/ServiceRegistry'
import { DocumentGroup, GroupFilter, type GroupSearchRequest, TransferredRecipients } from './DocumentGroup'
import type { TransferRequest } from './TransferRequest'

/** Sends documents on, and loads the groups that can receive them. */
export class TransferRepository {
  constructor(private readonly client = registry.get(ApiClient)) {}

  /** Whether one of the receivers already has the document. */
  async checkTransferred(transfer: TransferRequest) {
    const found = await this.client.ask('document/v1.0/check-transferred', transfer)
    const { transferred } = found as { readonly transferred?: unknown }
    if (typeof transferred !== 'boolean') throw new TypeError('Nobody knows who has the document')
    return transferred
  }

  async transferDocument(transfer: TransferRequest) {
    await this.client.ask('/document/v1.0/transfer', transfer)
  }

  async filterGroups(signal?: AbortSignal) {
    return GroupFilter.fromJson(await this.client.ask('document/v1.0/group/filter', undefined, { signal }))
  }

  /** Each group comes with its first members. */
  async searchGroups({ page, size }: PageRequest, request: GroupSearchRequest, signal?: AbortSignal) {
    const options = { query: { page, size }, signal }
    return pageOf(DocumentGroup, await this.client.ask('document/v1.0/group/search', request, options))
  }

  /** Returns the members of a group of people. */
  async getGroupMembers({ page, size }: PageRequest, groupId: number, signal?: AbortSignal) {
    const options = { query: { page, size }, signal }
    return pageOf(UserInfo, await this.client.ask('document/v1.0/group/members', { groupId }, options))
  }

  /** Returns the members of a group of units. */
  async getGroupRoleMembers({ page, size }: PageRequest, groupId: number, signal?: AbortSignal) {
    const options = { query: { page, size }, signal }
    const found = await this.client.ask('document/v1.0/group/role-members', { groupId }, options)
    return pageOf(SysOrganization, found)
  }

  /** Returns which of these people already have the document. */
  async getTransferredUsers(documentId: number, userIds: readonly number[], signal?: AbortSignal) {
    const body = { documentId, userIds }
    const found = await this.client.ask('document/v1.0/group/transferred-users', body, { signal })
    return TransferredRecipients.fromJson(found).transferredUsers
  }

  /** Returns which of these groups already have the document. */
  async getTransferredGroupsById(documentId: number, groupIds: readonly number[], signal?: AbortSignal) {
    const body = { documentId, groupIds }
    const found = await this.client.ask('document/v1.0/group/transferred-groups', body, { signal })
    return TransferredRecipients.fromJson(found).transferredGroups
  }
}
