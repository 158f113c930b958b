import { type Calls, Reply } from '../Call'

/** The sibling product speaks without envelopes. */
export const parleyCalls: Calls = {
  'user/v1.0/detail-user': ({ person: { id } }) =>
    new Reply({ initiativeNotRead: id % 4, opinionNotRead: id % 3 }),
}
