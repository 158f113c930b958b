/**
 * Event: texts to sign have changed, so every list of them may be out of date.
 *
 *   eventBus.fire(new SignListsChangedEvent(textId))
 */
export class SignListsChangedEvent {
  constructor(
    /** The text, if only one has changed. */
    readonly textId: number | null = null,
    /** The person has finished with these texts. */
    readonly doneIds: readonly number[] = [],
    /** Perhaps nothing has changed, because the bank refused the change or didn't answer. */
    readonly isUncertain = false,
  ) {}

  /** All texts that the event names. If there are none, any text may have changed. */
  get textIds(): readonly number[] {
    return this.textId === null ? this.doneIds : [this.textId, ...this.doneIds]
  }
}
