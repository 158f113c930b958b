/** A meeting was booked, changed or cancelled: `eventBus.fire(new MeetingsChanged(day))` */
export class MeetingsChanged {
  /** On which the meeting takes place, or would have. Null when something only may have changed. */
  constructor(readonly day: Date | null) {}
}
