/** Texts have moved on: every signing list may be out of date. `eventBus.fire(new SignListsChangedEvent(textId))` */
export class SignListsChangedEvent {
  constructor(
    /** Names the text when it is a single one. */
    readonly textId: number | null = null,
    /** With these the person is done. */
    readonly doneIds: readonly number[] = [],
    /** The bank has refused what was asked for the text: it may look different, but nobody has dealt with it here. */
    readonly isRefused = false,
  ) {}
}
