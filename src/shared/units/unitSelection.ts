import type { SysOrganization } from '../../models/UserInfo'

export const isChosen = (chosen: readonly SysOrganization[], { sysOrganizationId }: SysOrganization) =>
  chosen.some((unit) => unit.sysOrganizationId === sysOrganizationId)

/** Ticks a unit and puts it first, or unticks it. */
export const withTickChanged = (
  chosen: readonly SysOrganization[],
  changed: SysOrganization,
): readonly SysOrganization[] =>
  isChosen(chosen, changed)
    ? chosen.filter((unit) => unit.sysOrganizationId !== changed.sysOrganizationId)
    : [changed, ...chosen]

/** Names the units above this one, the nearest first: "Khối Công nghệ thông tin/ Hội sở chính". */
export function pathLabelOf({ name, pathName }: SysOrganization) {
  const parts = pathName.split('-').map((part) => part.trim())
  // `pathName` begins with the root for some units, and with the unit itself for others.
  const above = parts.at(-1) === name.trim() ? parts.slice(0, -1).reverse() : parts.slice(1)
  return above.join('/ ')
}
