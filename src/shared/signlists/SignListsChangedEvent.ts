/** Texts have moved on: every signing list may be out of date. `eventBus.fire(new SignListsChangedEvent(textId))` */
export class SignListsChangedEvent {
  /** Names the text when it is a single one. */
  constructor(readonly textId: number | null = null) {}
}
