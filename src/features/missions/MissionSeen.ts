import type { Mission } from '../../services/missions/MissionDetail'

/** The bank has told how a mission stands now: `eventBus.fire(new MissionSeen(7, mission))` */
export class MissionSeen {
  constructor(
    readonly missionId: number,
    readonly mission: Mission,
  ) {}
}
