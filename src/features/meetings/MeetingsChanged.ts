/** Event: a meeting was booked, changed or cancelled: `eventBus.fire(new MeetingsChanged(day))` */
export class MeetingsChanged {
  /** The day of the meeting. Null if something may have changed, but nobody knows what. */
  constructor(readonly day: Date | null) {}
}
