import { PageRequest } from '../../models/paging'
import {
  type DocumentGroup,
  type GroupFilter,
  GroupSearchRequest,
  type GroupType,
} from '../../services/documents/DocumentGroup'
import { TransferRepository } from '../../services/documents/TransferRepository'
import { DocumentTransferred } from '../../shared/documents/DocumentTransferred'
import { eventBus } from '../../state/EventBus'
import { type Page, PagedList } from '../../state/PagedList'
import { StateController } from '../../state/StateController'
import { Ticked } from '../../state/Ticked'
import { firstOf, type GroupMember, isOfPeople, membersOf } from './groupMembers'

/** The logic for searching the groups that can get a document. At first it lists all of them. */
export class GroupController extends StateController<GroupState> {
  readonly #transfers = new TransferRepository()
  readonly #members = new Map<DocumentGroup, PagedList<GroupMember>>()
  #isSearched = false
  /** How many extra pages of ten groups the first answer contained: 1 after a search, otherwise 0. */
  #extraPages = 0

  readonly groups = this.own(
    new PagedList<DocumentGroup, GroupSearchRequest>({
      load: ({ page }, request, signal) => this.#load(page, request, signal),
      idOf: ({ groupId }) => groupId,
      pageSize: 10,
    }),
  )
  /** The groups whose members are shown. This is kept here, because the list drops rows that aren't visible. */
  readonly opened = this.own(new Ticked(({ groupId }: DocumentGroup) => groupId ?? 0))

  constructor(private readonly documentId: number) {
    const request = new GroupSearchRequest()
    super({ request, filter: null, transferredUserIds: new Set(), transferredGroupIds: new Set() })
    void this.groups.load(request)
    // Reload the groups, because each shows whether it has the document.
    this.own(eventBus.on(DocumentTransferred, () => this.groups.outOfDate()))
  }

  /** Does nothing if the search text is empty and was empty before. */
  keywordSubmitted(keyword: string) {
    const { request } = this.state
    if (keyword || request.keyword) this.#search(keyword, choiceOf(request), [])
  }

  /** Chooses a type or scope. A second tap on the same chip removes the choice. */
  chipTapped(keyword: string, kind: keyof GroupChoice, id: number) {
    const choice = choiceOf(this.state.request)
    this.#search(keyword, { ...choice, [kind]: choice[kind] === id ? null : id }, [])
  }

  filterChosen(keyword: string, choice: GroupChoice) {
    this.#search(keyword, choice, null)
  }

  /** `none` is sent for a type or scope that isn't chosen. */
  #search(keyword: string, { typeId, scopeId }: GroupChoice, none: [] | null) {
    const { filter } = this.state
    const listOf = (types: readonly GroupType[] | null | undefined, id: number | null) => {
      const type = id !== null && types?.findLast(({ typeId }) => typeId === id)
      return type ? [type] : none
    }
    const request = new GroupSearchRequest({
      keyword,
      groupTypes: listOf(filter?.groupTypes, typeId),
      groupScopes: listOf(filter?.groupScopes, scopeId),
    })
    this.emit({ request })
    this.#isSearched = true
    void this.groups.load(request)
  }

  /** The first page of a search has twenty groups, all other pages have ten. */
  async #load(
    number: number,
    request: GroupSearchRequest,
    signal: AbortSignal,
  ): Promise<Page<DocumentGroup>> {
    if (number === 0) this.#extraPages = this.#isSearched ? 1 : 0
    this.#isSearched = false
    const [page, size] = number === 0 ? [0, 10 * (this.#extraPages + 1)] : [number + this.#extraPages, 10]
    const [{ rows, total = 0 }, filter] = await Promise.all([
      this.#transfers.searchGroups(new PageRequest({ page, size }), request, signal),
      this.state.filter ?? this.#transfers.filterGroups(signal),
    ])
    const groupIds = rows.flatMap(({ groupId }) => groupId ?? [])
    await Promise.all([
      this.#markPeople(rows.filter(isOfPeople).flatMap(firstOf), signal),
      this.#markGroups(groupIds, signal),
    ])
    this.emit({ filter })
    return { rows, total, hasMore: rows.length > 0 && page * 10 + rows.length < total }
  }

  async #markPeople(people: readonly GroupMember[], signal?: AbortSignal) {
    const known = this.state.transferredUserIds
    const userIds = people.map(({ id }) => id).filter((id) => !known.has(id))
    if (userIds.length === 0) return
    const found = await this.#transfers.getTransferredUsers(this.documentId, userIds, signal)
    this.emit({ transferredUserIds: new Set([...found, ...this.state.transferredUserIds]) })
  }

  async #markGroups(groupIds: readonly number[], signal: AbortSignal) {
    const asked = groupIds.filter((id) => !this.state.transferredGroupIds.has(id))
    if (asked.length === 0) return
    const found = await this.#transfers.getTransferredGroupsById(this.documentId, asked, signal)
    this.emit({ transferredGroupIds: new Set([...found, ...this.state.transferredGroupIds]) })
  }

  membersOf(group: DocumentGroup) {
    const mark = (members: readonly GroupMember[]) => this.#markPeople(members)
    const members =
      this.#members.get(group) ??
      this.own(membersOf(group, this.#transfers, isOfPeople(group) ? mark : undefined))
    this.#members.set(group, members)
    return members
  }
}

export interface GroupState {
  readonly request: GroupSearchRequest
  /** All types and scopes from which people can choose. */
  readonly filter: GroupFilter | null
  /** The loaded people and groups that already have the document. */
  readonly transferredUserIds: ReadonlySet<number>
  readonly transferredGroupIds: ReadonlySet<number>
}

export interface GroupChoice {
  readonly typeId: number | null
  readonly scopeId: number | null
}

export const choiceOf = ({ groupTypes, groupScopes }: GroupSearchRequest): GroupChoice => ({
  typeId: groupTypes?.[0]?.typeId ?? null,
  scopeId: groupScopes?.[0]?.typeId ?? null,
})
