/** A meeting was booked, changed or cancelled: `eventBus.fire(new MeetingsChanged(day))` */
export class MeetingsChanged {
  /** On which the meeting takes place, or would have. */
  constructor(readonly day: Date) {}
}
