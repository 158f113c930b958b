import { addMinutes } from 'date-fns'
import type { PracticeDocument } from './documents'
import type { Person } from './Person'
import { drawnPeople } from './people'
import { chance } from './random'
import { type RecipientGroup, recipientGroups } from './recipientGroups'
import { type Unit, units } from './units'

/** The receivers of a document, the earliest first, and the documents on which it is based. */
export interface DocumentTransfers {
  readonly receivers: Receipt<Person>[]
  /** People who received the document together with the person who reads it. */
  readonly forwarded: Receipt<Person>[]
  readonly units: Receipt<Unit>[]
  readonly groups: Receipt<RecipientGroup>[]
  /** The ids of the documents on which this document is based. */
  readonly bases: readonly number[]
}

interface Receipt<Receiver> {
  readonly to: Receiver
  readonly at: Date
  /** The people of the unit or group who received the document. By default, everybody did. */
  readonly reached?: readonly Person[]
  readonly comment?: string
}

/** How many receipts to invent. */
interface Reach {
  readonly receivers: number
  readonly forwarded: number
  readonly units: number
  readonly groups: number
  readonly bases?: readonly number[]
}

const nowhere: Reach = { receivers: 0, forwarded: 0, units: 0, groups: 0 }

const table: Readonly<Record<number, Reach>> = {
  5001: { receivers: 56, forwarded: 12, units: 23, groups: 4, bases: [5031, 5032, 5033] },
  5003: nowhere,
  5005: { receivers: 8, forwarded: 3, units: 2, groups: 1, bases: [5031] },
  5006: { receivers: 8, forwarded: 3, units: 2, groups: 1, bases: [5031] },
  5008: nowhere,
  5011: nowhere,
  5014: nowhere,
}

export function inventTransfers({ id, signedAt }: PracticeDocument): DocumentTransfers {
  const { below } = chance('transfers of document', id)
  const reach = table[id] ?? {
    receivers: 1 + below(30),
    forwarded: below(5),
    units: below(8),
    groups: below(3),
  }
  const some = <Receiver>(all: readonly Receiver[], count: number) => {
    const first = below(all.length - count)
    return all.slice(first, first + count).map((to, index) => ({ to, at: addMinutes(signedAt, 10 + index) }))
  }
  const receivers = some(drawnPeople, reach.receivers)
  return {
    // In a long list, the first person has received the document twice.
    receivers: reach.receivers > 50 ? [...receivers, ...receivers.slice(0, 1)] : receivers,
    forwarded: some(drawnPeople, reach.forwarded),
    units: some(units.slice(3), reach.units),
    groups: recipientGroups.slice(0, reach.groups).map((to) => ({ to, at: addMinutes(signedAt, 20) })),
    bases: reach.bases ?? [],
  }
}
