import type { SysOrganization } from '../../models/UserInfo'

export const isChosen = (chosen: readonly SysOrganization[], { sysOrganizationId }: SysOrganization) =>
  chosen.some((unit) => unit.sysOrganizationId === sysOrganizationId)

/** Ticks a unit, which then comes first, or takes the tick away. */
export const withTickChanged = (
  chosen: readonly SysOrganization[],
  changed: SysOrganization,
): readonly SysOrganization[] =>
  isChosen(chosen, changed)
    ? chosen.filter((unit) => unit.sysOrganizationId !== changed.sysOrganizationId)
    : [changed, ...chosen]

/** Where a unit belongs, the nearest one above it first: "Khối Công nghệ thông tin/ Hội sở chính". */
export function pathLabelOf({ name, pathName }: SysOrganization) {
  const parts = pathName.split('-').map((part) => part.trim())
  // Some paths lead down to the unit, others up from it.
  const above = parts.at(-1) === name.trim() ? parts.slice(0, -1).reverse() : parts.slice(1)
  return above.join('/ ')
}
