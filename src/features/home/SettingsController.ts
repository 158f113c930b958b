import { hasLeaderScheduleAccess } from '../../services/meetings/leaderScheduleAccess'
import { StateController } from '../../state/StateController'

export class SettingsController extends StateController<{ readonly hasBankAccess: boolean }> {
  constructor() {
    super({ hasBankAccess: false })
  }

  accessRequested = this.single(async () => {
    this.emit({ hasBankAccess: await hasLeaderScheduleAccess() })
  })
}
