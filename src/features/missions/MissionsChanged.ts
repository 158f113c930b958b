/** Event: a mission was changed, or new ones were assigned: `eventBus.fire(new MissionsChanged(7))` */
export class MissionsChanged {
  /** `missionId` is null for new missions. */
  constructor(readonly missionId: number | null = null) {}
}
