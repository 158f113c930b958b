import type { SysOrganization } from '../../models/UserInfo'
import { envValue } from '../../platform/configuration'
import { OrganizationRepository } from '../../services/units/OrganizationRepository'
import { Loaded } from '../../state/Loaded'
import { perSession } from '../../state/Session'
import { StateController } from '../../state/StateController'
import { whileBusy } from '../../ui_kit/busy/whileBusy'

export const organizationTree = perSession(() => new OrganizationTreeController())

/** The bank's units. Each level of their tree is loaded only once. */
export class OrganizationTreeController extends StateController<object> {
  readonly tree = this.own(
    new Loaded(async (signal): Promise<OrganizationTreeValue> => {
      const rootId = Number.parseInt(envValue('ROOT_ORGANIZATION_ID'), 10)
      const [[root = null], units] = await Promise.all([
        this.organizations.findOrgsByIds([rootId], signal),
        this.organizations.getOrgsByParentIds([], signal),
      ])
      return { root, units }
    }),
  )
  /** All units, for the search by name. */
  readonly all = this.own(new Loaded((signal) => this.organizations.allOrgs(signal)))

  constructor(private readonly organizations = new OrganizationRepository()) {
    super({})
  }

  /** Loads the units directly below this one. Returns true when they are there. */
  unitOpened = this.single(async (signal, unitId: number) => {
    const unit = findOrganizationInTree(this.tree.state.value?.units ?? [], unitId)
    if (!unit || unit.subListOrganization.length > 0) return true
    const subListOrganization = await whileBusy(() => this.organizations.getOrgsByParentIds([unitId], signal))
    const opened = unit.with({ subListOrganization })
    this.tree.change(({ root, units }) => ({ root, units: replaceOrganizationInTree(units, opened) }))
    return true
  })
}

export interface OrganizationTreeValue {
  readonly root: SysOrganization | null
  /** The level below the root. Each unit contains the levels that people have opened below it. */
  readonly units: readonly SysOrganization[]
}

export function findOrganizationInTree(
  units: readonly SysOrganization[],
  id: number,
): SysOrganization | undefined {
  for (const unit of units) {
    const found = unit.sysOrganizationId === id ? unit : findOrganizationInTree(unit.subListOrganization, id)
    if (found) return found
  }
  return undefined
}

export const replaceOrganizationInTree = (
  units: readonly SysOrganization[],
  changed: SysOrganization,
): readonly SysOrganization[] =>
  units.map((unit) => {
    if (unit.sysOrganizationId === changed.sysOrganizationId) return changed
    const { subListOrganization } = unit
    if (subListOrganization.length === 0) return unit
    return unit.with({ subListOrganization: replaceOrganizationInTree(subListOrganization, changed) })
  })
