import type { Mission } from '../../services/missions/MissionDetail'

/** Event: a mission was loaded, so its present state is known: `eventBus.fire(new MissionSeen(7, mission))` */
export class MissionSeen {
  constructor(
    readonly missionId: number,
    readonly mission: Mission,
  ) {}
}
