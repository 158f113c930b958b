import { equal } from '../../models/equality'
import type { SysOrganization, UserRole } from '../../models/UserInfo'
import type { Refusal } from '../../network/refusalOf'
import { TransferRepository } from '../../services/documents/TransferRepository'
import {
  GroupExclusion,
  TransferIndividual,
  TransferRequest,
  TransferUnit,
} from '../../services/documents/TransferRequest'
import { EmployeeRepository } from '../../services/people/EmployeeRepository'
import type { StaffContact } from '../../services/people/StaffContact'
import { DocumentTransferred } from '../../shared/documents/DocumentTransferred'
import { recentPicks } from '../../shared/people/recentPicks'
import { saveTemplate } from '../../shared/templates/saveTemplate'
import { isChosen } from '../../shared/units/unitSelection'
import { eventBus } from '../../state/EventBus'
import { StateController } from '../../state/StateController'
import { lookUp } from '../../ui_kit/busy/lookUp'
import { send } from '../../ui_kit/busy/send'
import { whileBusy } from '../../ui_kit/busy/whileBusy'
import { isTabletLayout } from '../../ui_kit/look/layout'
import type { RouteTable } from '../../ui_kit/navigator/routes'
import { translate } from '../../ui_kit/texts/LanguageController'
import { showErrorToast } from '../../ui_kit/toasts/toasts'
import { GroupController } from './GroupController'
import { type GroupMember, isOfPeople } from './groupMembers'
import { type ChosenGroup, ChosenUnit } from './Recipients'

/** The logic for sending a document to others, with a comment. */
export class TransferController extends StateController<TransferState> {
  readonly #transfers = new TransferRepository()
  readonly #employees = new EmployeeRepository()
  /** Units whose managers are loading. Each promise returns whether the unit was added. */
  readonly #arriving = new Set<Promise<boolean>>()
  /** The latest request whose outcome is unclear, because no answer came. Null if there was none. */
  #unclear: TransferRequest | null = null
  /** The search for groups. Tablets keep it as long as the form is open. Null on phones. */
  readonly groupSearch: GroupController | null

  constructor(readonly document: RouteTable['transfer_document']['args']) {
    super({ content: '', units: [], people: [], groups: [], arriving: 0 })
    this.groupSearch = isTabletLayout() ? this.own(new GroupController(document.documentId)) : null
  }

  /** Called when the session has expired, with the state that the form had then. */
  restored = ({ content, units, people, groups }: TransferState) => {
    this.emit({ content, units, people })
    this.groupsChosen(groups.map((group) => group.renewed()))
  }

  contentChanged(content: string) {
    this.emit({ content })
  }

  templateSaved() {
    return saveTemplate(this.state.content, 1)
  }

  // ---- units, the newest first ----

  async unitPicked(unit: SysOrganization) {
    const arrival = this.#bring(unit)
    this.#arriving.add(arrival)
    this.emit({ arriving: this.#arriving.size })
    await arrival
    this.#arriving.delete(arrival)
    this.emit({ arriving: this.#arriving.size })
  }

  async #bring(unit: SysOrganization) {
    const isThere = () => isChosen(this.#units, unit)
    const brought = isThere() ? null : await this.#withManagers(unit).catch(() => null)
    if (this.ending.aborted) return false
    // People may have chosen the same unit again while this was loading.
    if (brought && brought.count > 0 && !isThere()) this.emit({ units: [brought, ...this.state.units] })
    else showErrorToast(translate('message_error_not_found_manager'))
    return isThere()
  }

  async #withManagers(unit: SysOrganization) {
    const listEmp = await this.#employees.getManagers(unit.sysOrganizationId, this.ending)
    return new ChosenUnit(unit.with({ listEmp }))
  }

  get #units() {
    return this.state.units.map(({ unit }) => unit)
  }

  /** Returns all units, for the tree. Waits for those that are still loading. */
  async allUnits() {
    if (this.#arriving.size > 0) await whileBusy(() => Promise.all(this.#arriving))
    return this.#units
  }

  /**
   * Replaces the chosen units by those that are ticked in the tree, except units without managers. Returns false if the
   * managers couldn't be loaded. A unit that people untick and tick again is a new object, so all its managers are
   * back.
   */
  unitsTicked = this.single(async (_, ticked: readonly SysOrganization[]) => {
    const { units } = this.state
    const bring = async (unit: SysOrganization) =>
      units.find((known) => known.unit === unit) ?? this.#withManagers(unit)
    const brought = await lookUp(() => Promise.all(ticked.map(bring)), translate('error_data'))
    if (!brought) return false
    const led = brought.filter(({ count }) => count > 0)
    this.emit({ units: led })
    if (led.length === 0) showErrorToast(translate('message_error_not_found_manager'))
    return true
  })

  unitRemoved(removed: ChosenUnit) {
    this.emit({ units: this.state.units.filter((chosen) => chosen !== removed) })
  }

  managerRemoved(from: ChosenUnit, manager: UserRole) {
    if (!from.has(manager)) return
    from.takenOut.toggle(manager)
    if (from.count === 0) this.unitRemoved(from)
  }

  // ---- people ----

  async personPicked(person: StaffContact) {
    if (this.document.isSecurityDocument && !(await this.#isManager(person))) {
      return showErrorToast(translate('error_transfer_document'))
    }
    recentPicks('transfer').add(person)
    const { people } = this.state
    if (people.every(({ staffId }) => staffId !== person.staffId)) this.emit({ people: [...people, person] })
  }

  #isManager({ staffId }: StaffContact) {
    return whileBusy(() => this.#employees.checkManager(staffId)).catch(() => false)
  }

  personRemoved(removed: StaffContact) {
    this.emit({ people: this.state.people.filter((person) => person !== removed) })
  }

  // ---- groups ----

  groupsChosen(groups: readonly ChosenGroup[]) {
    for (const { members } of groups) this.own(members)
    this.emit({ groups })
  }

  groupRemoved(removed: ChosenGroup) {
    this.emit({ groups: this.state.groups.filter((chosen) => chosen !== removed) })
  }

  memberRemoved(from: ChosenGroup, member: GroupMember) {
    if (!from.has(member)) return
    from.takenOut.toggle(member)
    if (from.count === 0) this.groupRemoved(from)
    else void from.fillUp()
  }

  // ---- sending ----

  /** Returns whether any receiver already has the document. Null if that is unknown. */
  checkRequested = this.single(async () => {
    // If a chosen unit couldn't be added, nothing is sent. People were told, and can check who is left.
    const arrivals = await whileBusy(() => Promise.all(this.#arriving))
    if (arrivals.includes(false)) return null
    return lookUp(() => this.#isTransferred(), whyNot)
  })

  #isTransferred() {
    return this.#transfers.checkTransferred(this.#request(null))
  }

  /** Call `checkRequested` first. Returns true if the bank has begun to send the document. */
  transferRequested = this.single(async (_, wasTransferred: boolean, forceSubmit: boolean) => {
    const { documentId, title } = this.document
    const request = this.#request(null)
    const call = () => this.#transfers.transferDocument(request.with({ forceSubmit }))
    const { people, units, groups } = this.state
    const receivers = [
      ...people.map(({ fullName, loginName }) => `${fullName} (${loginName})`),
      ...units.map(({ unit }) => unit.name),
      ...groups.map(({ group }) => group.name),
    ]
    const { kind } = await send(request, call, {
      success: translate(
        forceSubmit ? 'submit_document_transfer_success' : 'submit_document_transfer_to_rest',
      ),
      failure: whyNot,
      // With several receivers, `isDone` couldn't tell whether all have the document: the bank only knows whether any
      // of them has.
      ...(this.isToOne && !wasTransferred && { isDone: () => this.#isTransferred() }),
      // After a refusal, nothing was sent.
      changed: (kind) => kind === 'refused' || eventBus.fire(new DocumentTransferred(documentId)),
      about: `${documentId} - ${title}\n${receivers.join(', ')}`,
    })
    if (kind === 'unclear') this.#unclear = request
    return kind === 'done'
  })

  /**
   * Whether only one person gets the document. A group of units never counts as one, because it is unknown how many
   * managers it has.
   */
  get isToOne() {
    const { people, units, groups } = this.state
    const chosen = [...units, ...groups].reduce((sum, { count }) => sum + count, people.length)
    return chosen === 1 && groups.every(({ group }) => isOfPeople(group))
  }

  /**
   * Whether the same request had an unclear outcome before. Then people who have received the document don't need it
   * again.
   */
  get isRepeated() {
    return equal(this.#unclear, this.#request(null))
  }

  #request(forceSubmit: boolean | null) {
    const { content, people, units, groups } = this.state
    return new TransferRequest({
      content,
      documentId: this.document.documentId,
      forceSubmit,
      individuals: people.map(({ staffId }) => new TransferIndividual({ employeeId: staffId })),
      organizations: units.map(
        ({ unit, takenOutIds }) =>
          new TransferUnit({ employeeIds: takenOutIds, sysOrgId: unit.sysOrganizationId }),
      ),
      excludes: groups.map(
        ({ group, takenOutIds }) =>
          new GroupExclusion({
            groupId: group.groupId,
            documentGroupType: group.documentGroupType ?? 0,
            documentGroupScope: group.documentGroupScope ?? 0,
            memberExcludes: takenOutIds,
          }),
      ),
    })
  }
}

const whyNot = (refusal: Refusal | null) => refusal?.message || translate('submit_document_transfer_fail')

export interface TransferState {
  readonly content: string
  readonly units: readonly ChosenUnit[]
  readonly people: readonly StaffContact[]
  readonly groups: readonly ChosenGroup[]
  /** How many units are still loading. */
  readonly arriving: number
}

export const hasRecipients = ({ units, people, groups }: TransferState) =>
  units.length + people.length + groups.length > 0
