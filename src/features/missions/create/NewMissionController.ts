import { everyRow } from '../../../models/paging'
import { sameWords } from '../../../models/sameWords'
import type { SysOrganization, UserInfo } from '../../../models/UserInfo'
import { MissionRepository } from '../../../services/missions/MissionRepository'
import { emptyFilter } from '../../../services/missions/MissionSearch'
import { MissionStatusTab } from '../../../services/missions/MissionStatusTab'
import { CommentAttachmentController } from '../../../shared/attachments/CommentAttachmentController'
import { FormController } from '../../../shared/forms/FormController'
import { eventBus } from '../../../state/EventBus'
import { Loaded } from '../../../state/Loaded'
import { StateController } from '../../../state/StateController'
import { send } from '../../../ui_kit/busy/send'
import { serviceWordsOr } from '../../../ui_kit/busy/serviceWords'
import { translate } from '../../../ui_kit/texts/LanguageController'
import { MissionsChanged } from '../MissionsChanged'
import {
  follow,
  missionFaults,
  missionRequest,
  type NewItem,
  type NewMission,
  type NewMissionFacts,
  newItem,
  newMission,
  withItem,
} from './newMission'

export class NewMissionController extends StateController<object> {
  readonly form: FormController<NewMission>
  readonly originFiles = this.own(new CommentAttachmentController([], 'uploadScanSecure'))
  readonly uploadedFiles = this.own(new CommentAttachmentController([], 'uploadScanSecure'))
  /** The people who may assign missions for the chosen unit. */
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
    // If people choose the same unit again, the chosen manager stays. `show` only loads managers that aren't there yet.
    if (unitId !== this.form.state.values.assignUnit?.sysOrganizationId) this.form.changed(changes)
    void this.managers.show(unitId)
  }

  restored = (changes: Partial<NewMission>) => {
    this.form.restored(changes)
    const { assignUnit, originFiles, uploadedFiles } = this.form.state.values
    this.originFiles.filesGiven(originFiles)
    this.uploadedFiles.filesGiven(uploadedFiles)
    void this.managers.show(assignUnit?.sysOrganizationId ?? this.#ownUnitId)
  }

  itemChanged(localId: number, changes: Partial<NewItem>) {
    this.form.changed(withItem(this.form.state.values, localId, changes))
  }

  itemAdded() {
    const { values } = this.form.state
    this.form.changed({ items: [...values.items, newItem(values, this.facts)] })
  }

  itemRemoved(localId: number) {
    this.form.changed({ items: this.form.state.values.items.filter((item) => item.localId !== localId) })
  }

  /** Sends the mission. Returns true if the bank has saved it. */
  async saveRequested() {
    if (!this.form.checked()) return false
    const { values } = this.form.state
    const content = missionRequest(values)
    const [first] = values.items as [NewItem]
    const { isDone } = await send(content, () => this.missions.createMission(content), {
      success: translate('assign_task_success'),
      failure: serviceWordsOr('assign_task_fail'),
      // If no answer comes, `count` shows whether the mission was saved. It looks only for the first item, because the
      // bank saves all items or none. For other units this isn't possible, because the bank only lists missions that
      // the person's own unit has assigned.
      ...(values.assignUnit?.sysOrganizationId === this.#ownUnitId && {
        count: (signal: AbortSignal) => this.#countAlike(first, signal),
      }),
      changed: () => eventBus.fire(new MissionsChanged()),
      about: [first.content, ...first.unitProcess.map(({ name }) => name)].join('\n'),
    })
    return isDone
  }

  /** Counts the missions with the content, deadline and performing unit of this item. */
  async #countAlike({ content, deadline, unitProcess }: NewItem, signal: AbortSignal) {
    const [orgPerform] = unitProcess as [SysOrganization]
    const filter = { ...emptyFilter, orgPerform, deadlineFrom: deadline, deadlineTo: deadline }
    const search = { kind: 'deliver', status: MissionStatusTab.unClosed, keyword: '', filter } as const
    const rows = await everyRow((page) => this.missions.listMissions(page, search, signal))
    return rows.filter(({ missionName }) => sameWords(missionName, content)).length
  }

  get #ownUnitId() {
    return this.facts.catalog.vhrOrgDTO?.sysOrganizationId ?? 0
  }
}
