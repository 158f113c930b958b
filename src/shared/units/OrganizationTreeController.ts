import type { SysOrganization } from '../../models/UserInfo'
import { envValue } from '../../platform/configuration'
import { isCancelled } from '../../platform/isCancelled'
import { OrganizationRepository } from '../../services/units/OrganizationRepository'
import { SessionStore } from '../../state/Session'
import { StateController } from '../../state/StateController'
import { LoadingOverlay } from '../../ui_kit/busy/LoadingOverlay'

/** The tree of the bank's units as far as somebody has opened it. No level is asked for twice. */
export class OrganizationTreeController extends StateController<OrganizationTreeState> {
  static ofSession = () =>
    SessionStore.current.keep(OrganizationTreeController, () => new OrganizationTreeController())

  constructor(private readonly organizations = new OrganizationRepository()) {
    super({ treeStatus: 'loading', rootUnit: null, treeUnits: [], searchUnits: null })
  }

  /** The root with its first level. */
  treeOpened = this.single(async (signal) => {
    if (this.state.rootUnit) return true
    return whileBusy(() =>
      this.#load(async () => {
        const rootId = Number.parseInt(envValue('ROOT_ORGANIZATION_ID'), 10)
        const [[rootUnit = null], treeUnits] = await Promise.all([
          this.organizations.findOrgsByIds([rootId], signal),
          this.organizations.getOrgsByParentIds([], signal),
        ])
        return { rootUnit, treeUnits }
      }),
    )
  })

  /** The units right below one. True when they are there. */
  unitOpened = this.single(async (signal, unitId: number) => {
    const unit = findOrganizationInTree(this.state.treeUnits, unitId)
    if (!unit || unit.subListOrganization.length > 0) return true
    return whileBusy(() =>
      this.#load(async () => {
        const subListOrganization = await this.organizations.getOrgsByParentIds([unitId], signal)
        const opened = unit.with({ subListOrganization })
        return { treeUnits: replaceOrganizationInTree(this.state.treeUnits, opened) }
      }),
    )
  })

  /** All units, for the search by name. */
  searchOpened = this.single(async (signal) => {
    if (this.state.searchUnits) return true
    return this.#load(async () => ({ searchUnits: await this.organizations.allOrgs(signal) }))
  })

  async #load(ask: () => Promise<Partial<OrganizationTreeState>>) {
    this.emit({ treeStatus: 'loading' })
    try {
      this.emit({ ...(await ask()), treeStatus: 'success' })
      return true
    } catch (error) {
      if (isCancelled(error)) throw error
      StateController.observer?.failed(this, error)
      this.emit({ treeStatus: 'failure' })
      return false
    }
  }
}

export interface OrganizationTreeState {
  /** How the latest request went. */
  readonly treeStatus: 'loading' | 'success' | 'failure'
  readonly rootUnit: SysOrganization | null
  /** The level below the root, each unit with what was opened below it. */
  readonly treeUnits: readonly SysOrganization[]
  /** Null until somebody searches. */
  readonly searchUnits: readonly SysOrganization[] | null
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

async function whileBusy<Result>(run: () => Promise<Result>) {
  LoadingOverlay.show()
  try {
    return await run()
  } finally {
    LoadingOverlay.hide()
  }
}
