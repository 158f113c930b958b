import type { PeopleInCharge } from '../../models/PeopleInCharge'
import { isCancelled } from '../../platform/isCancelled'
import { SignRepository } from '../../services/sign/SignRepository'
import { StateController } from '../../state/StateController'

/** Asks who is in charge of a step. Fails by its notice: then there is nothing to show. */
export class PeopleInChargeController extends StateController<PeopleInChargeState, 'failed'> {
  constructor() {
    super({ sections: null })
  }

  peopleRequested = this.latest(async (signal, { ids, type }: StepInCharge) => {
    try {
      this.emit({ sections: await new SignRepository().getPicList(ids, type, signal) })
    } catch (error) {
      if (!signal.aborted && !isCancelled(error)) this.notify('failed')
    }
  })
}

export interface StepInCharge {
  /** 0 for whole documents, whose people come without titles. */
  readonly type: number
  readonly ids: readonly number[]
}

interface PeopleInChargeState {
  /** Null while they are on their way. */
  readonly sections: readonly PeopleInCharge[] | null
}
