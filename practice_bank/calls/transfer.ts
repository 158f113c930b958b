import { containsText } from '../../src/models/diacritics'
import { DocumentTab } from '../../src/services/documents/DocumentTab'
import type { Bank } from '../Bank'
import { type Call, type Calls, limited, Refusal } from '../Call'
import type { PracticeDocument } from '../data/documents'
import { hasRole, isHead, type Person } from '../data/Person'
import { findPerson } from '../data/people'
import {
  findGroup,
  groupScopes,
  groupTypes,
  managersOf,
  type RecipientGroup,
  recipientGroups,
} from '../data/recipientGroups'
import { findUnit } from '../data/units'
import { deliver, hasReceived } from '../mailboxes'
import { pageOf } from '../paging'
import { unitRecord, userRecord } from '../records'
import { findReadableDocument } from '../rights'
import { runningTransfersOf, transfersOf } from '../transfers'

/** Transfers documents to people, to the managers of units, and to groups. */
export const transferCalls: Calls = {
  'document/v1.0/check-transferred': ({ bank, person, body }: Call<Transfer>) => {
    const document = findTransferable(bank, person, body)
    const { people } = recipientsOf(document, body)
    return { transferred: people.some((each) => hasDocument(bank, document, each)) }
  },

  'document/v1.0/transfer': ({ bank, person, body }: Call<Transfer>) => {
    const document = findTransferable(bank, person, body)
    const { people, units, groups } = recipientsOf(document, body)
    const receivers = people.filter((each) => body.forceSubmit || !hasDocument(bank, document, each))

    const receipt = { at: bank.now(), comment: limited(body.content, 2000) }
    const transfers = transfersOf(bank, document)
    transfers.receivers.push(...receivers.map((to) => ({ to, ...receipt })))
    transfers.units.push(...units.map((unit) => ({ ...unit, ...receipt })))
    transfers.groups.push(...groups.map((group) => ({ ...group, ...receipt })))
    const { comment } = receipt
    for (const to of receivers) deliver(bank, document, { to, from: person, comment })
    const sent = { folder: DocumentTab.transferred, readAt: bank.now() }
    deliver(bank, document, { to: person, from: person, comment, ...sent })

    const running = runningTransfersOf(bank)
    running.set(document.id, Number.POSITIVE_INFINITY)
    bank.after(6, () => running.delete(document.id))
  },

  'document/v1.0/group/filter': () => ({ groupTypes, groupScopes }),

  'document/v1.0/group/search': ({ body, query }: Call<GroupSearch>) => {
    const [type, scope] = [body.groupTypes?.[0]?.typeId, body.groupScopes?.[0]?.typeId]
    const found = recipientGroups.filter(
      (group) =>
        containsText(group.name, (body.keyword ?? '').trim()) &&
        (type === undefined || typeOf(group) === type) &&
        (scope === undefined || group.scope === scope),
    )
    return pageOf(found, query, (group) => ({
      groupId: group.id,
      name: group.name,
      documentGroupType: typeOf(group),
      documentGroupScope: group.scope,
      ...(group.units
        ? { roleMembers: pageOf(group.units, firstTen, unitRecord) }
        : { members: pageOf(group.members, firstTen, userRecord) }),
    }))
  },

  'document/v1.0/group/members': ({ body, query }: Call<{ groupId: number }>) => {
    const { units, members } = groupOf(body.groupId)
    return pageOf(units ? [] : members, query, userRecord)
  },

  'document/v1.0/group/role-members': ({ body, query }: Call<{ groupId: number }>) =>
    pageOf(groupOf(body.groupId).units ?? [], query, unitRecord),

  'document/v1.0/group/transferred-users': ({ bank, person, body }: Call<Asked & { userIds: number[] }>) => {
    const document = findReadableDocument(bank, person, body.documentId)
    return { transferredUsers: body.userIds.filter((id) => hasDocument(bank, document, personOf(id))) }
  },

  'document/v1.0/group/transferred-groups': ({
    bank,
    person,
    body,
  }: Call<Asked & { groupIds: number[] }>) => {
    const document = findReadableDocument(bank, person, body.documentId)
    return { transferredGroups: body.groupIds.filter((id) => hasReached(bank, document, groupOf(id))) }
  },
}

export const managerCalls: Calls = {
  'user/v1.0/managers': ({ body }: Call<{ sysOrgIds: readonly number[] }>) =>
    body.sysOrgIds.flatMap((id) =>
      managersOf(unitOf(id)).flatMap((manager) =>
        userRecord(manager)
          .userRoles.filter(({ sysOrganizationId }) => sysOrganizationId === id)
          .slice(0, 1),
      ),
    ),

  /** Returns people, while the call above returns roles. */
  'user/v1.0/managers-v1': ({ body }: Call<{ sysOrgIds: readonly number[] }>) =>
    body.sysOrgIds.flatMap((id) => managersOf(unitOf(id))).map(userRecord),
}

interface Asked {
  readonly documentId: number
}

interface Transfer extends Asked {
  readonly content: string | null
  readonly forceSubmit: boolean | null
  readonly individuals: readonly { readonly employeeId: number }[]
  readonly organizations: readonly { readonly sysOrgId: number; readonly employeeIds: readonly number[] }[]
  readonly excludes: readonly { readonly groupId: number; readonly memberExcludes: readonly number[] }[]
}

interface GroupSearch {
  readonly keyword: string | null
  readonly groupTypes?: readonly { readonly typeId: number }[]
  readonly groupScopes?: readonly { readonly typeId: number }[]
}

const firstTen = new URLSearchParams({ size: '10' })

const typeOf = ({ units }: RecipientGroup) => (units ? 2 : 1)

function findTransferable(bank: Bank, person: Person, { documentId }: Asked) {
  const document = findReadableDocument(bank, person, documentId)
  const isSecret = document.securityId === 2 && document.author !== person
  if (document.detail?.isTransfer === false || (isSecret && !hasRole(person, 'VT', 'LDDV', 'TTDV'))) {
    throw new Refusal('403', 'Đồng chí không được chuyển văn bản này')
  }
  return document
}

/**
 * Returns the units and groups of a transfer, and everybody whom it reaches. Nobody appears twice, and excluded people
 * are left out.
 */
function recipientsOf({ securityId }: PracticeDocument, { individuals, organizations, excludes }: Transfer) {
  const named = individuals.map(({ employeeId }) => personOf(employeeId))
  const units = organizations.map(({ sysOrgId, employeeIds }) => {
    const to = unitOf(sysOrgId)
    return { to, reached: without(employeeIds, managersOf(to)) }
  })
  const groups = excludes.map(({ groupId, memberExcludes }) => {
    const to = groupOf(groupId)
    const reached = to.units
      ? [...new Set(without(memberExcludes, to.units).flatMap(managersOf))]
      : without(memberExcludes, to.members)
    return { to, reached }
  })
  const people = [...new Set([...named, ...[...units, ...groups].flatMap(({ reached }) => reached)])]
  if (people.length === 0) throw new Refusal('400', 'Văn bản chưa có người nhận')
  // Only managers may receive secret documents, even in a unit or group.
  if (securityId === 2 && !people.every(isHead)) {
    throw new Refusal('400', 'Văn bản mật chỉ được chuyển đến cán bộ quản lý')
  }
  return { people, units, groups }
}

const without = <Row extends { readonly id: number }>(ids: readonly number[], rows: readonly Row[]) =>
  rows.filter(({ id }) => !ids.includes(id))

function hasDocument(bank: Bank, document: PracticeDocument, person: Person) {
  const { receivers, groups, units } = transfersOf(bank, document)
  return (
    receivers.some(({ to }) => to === person) ||
    groups.some(({ to, reached }) => (reached ?? to.members).includes(person)) ||
    units.some(({ to, reached }) => (reached ?? managersOf(to)).includes(person)) ||
    hasReceived(bank, person, document)
  )
}

const hasReached = (bank: Bank, document: PracticeDocument, group: RecipientGroup) =>
  transfersOf(bank, document).groups.some(({ to }) => to === group)

const personOf = (id: number) => found(findPerson(id), 'nhân viên')
export const unitOf = (id: number) => found(findUnit(id), 'đơn vị')
const groupOf = (id: number) => found(findGroup(id), 'nhóm')

function found<Recipient>(recipient: Recipient | undefined, kind: string) {
  if (!recipient) throw new Refusal('404', `Không tìm thấy ${kind}`)
  return recipient
}
