import type { UserInfo } from '../../../models/UserInfo'
import { MissionRepository } from '../../../services/missions/MissionRepository'
import { CommentAttachmentController } from '../../../shared/attachments/CommentAttachmentController'
import { FormController } from '../../../shared/forms/FormController'
import { Loaded } from '../../../state/Loaded'
import { StateController } from '../../../state/StateController'
import {
  follow,
  missionFaults,
  type NewItem,
  type NewMission,
  type NewMissionFacts,
  newItem,
  newMission,
  withItem,
} from './newMission'

/** A mission that somebody is about to give, with its files. */
export class NewMissionController extends StateController<object> {
  readonly form: FormController<NewMission>
  readonly originFiles = this.own(new CommentAttachmentController([], 'uploadScanSecure'))
  readonly uploadedFiles = this.own(new CommentAttachmentController([], 'uploadScanSecure'))
  /** Who may assign missions for the chosen unit. Until that is known, nobody. */
  readonly managers = this.own(
    new Loaded<readonly UserInfo[], number>(async (signal, unitId) =>
      unitId === this.#ownUnitId ? this.facts.managers : this.missions.getManagers(unitId, signal),
    ),
  )

  constructor(
    private readonly facts: NewMissionFacts,
    private readonly missions = new MissionRepository(),
  ) {
    super({})
    void this.managers.load(this.#ownUnitId)
    this.form = this.own(new FormController(newMission(facts), { follow, faultsOf: missionFaults }))
    for (const key of ['originFiles', 'uploadedFiles'] as const) {
      this.own(this[key].subscribe(() => this.form.changed({ [key]: this[key].state.files })))
    }
  }

  changed = (changes: Partial<NewMission>) => {
    const unitId = changes.assignUnit?.sysOrganizationId
    if (unitId === undefined) return this.form.changed(changes)
    // The same unit, chosen again, keeps its person. Its managers may not have come.
    if (unitId !== this.form.state.values.assignUnit?.sysOrganizationId) this.form.changed(changes)
    void this.managers.show(unitId)
  }

  itemChanged(item: NewItem, changes: Partial<NewItem>) {
    this.form.changed(withItem(this.form.state.values, item, changes))
  }

  itemAdded() {
    const { values } = this.form.state
    this.form.changed({ items: [...values.items, newItem(values, this.facts)] })
  }

  itemRemoved(item: NewItem) {
    this.form.changed({ items: this.form.state.values.items.filter((each) => each !== item) })
  }

  get #ownUnitId() {
    return this.facts.catalog.vhrOrgDTO?.sysOrganizationId ?? 0
  }
}
