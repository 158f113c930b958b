/** The sibling product tells how many of its items the person has not read. */
export class ParleyUnreadChanged {
  constructor(readonly count: number) {}
}
