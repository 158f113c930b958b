import { int, record } from './record'

export class UnreadCounters extends record('UnreadCounters', {
  initiativeNotRead: int(),
  opinionNotRead: int(),
}) {}
