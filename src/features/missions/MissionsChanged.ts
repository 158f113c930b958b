/** Somebody has acted on a mission, or given new ones: `eventBus.fire(new MissionsChanged(7))` */
export class MissionsChanged {
  /** Names the mission when it is a known one. */
  constructor(readonly missionId: number | null = null) {}
}
