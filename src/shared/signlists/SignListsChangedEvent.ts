/** Texts have moved on: every signing list may be out of date. `eventBus.fire(new SignListsChangedEvent(textId))` */
export class SignListsChangedEvent {
  constructor(
    /** Names the text when it is a single one. */
    readonly textId: number | null = null,
    /** With these the person is done. */
    readonly doneIds: readonly number[] = [],
    /** Perhaps nothing has: the bank refused what was asked for the text, or gave no answer. */
    readonly isUncertain = false,
  ) {}

  /** All that it names. Without any it may be about each text. */
  get textIds(): readonly number[] {
    return this.textId === null ? this.doneIds : [this.textId, ...this.doneIds]
  }
}
