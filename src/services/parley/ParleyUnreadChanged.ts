/** Event: Parley tells how many of its items the person hasn't read. */
export class ParleyUnreadChanged {
  constructor(readonly count: number) {}
}
