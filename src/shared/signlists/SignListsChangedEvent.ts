/** A text has moved on: every signing list may be out of date. `eventBus.fire(new SignListsChangedEvent())` */
export class SignListsChangedEvent {}
