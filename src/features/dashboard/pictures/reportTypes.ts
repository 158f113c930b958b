import type { DashboardType } from '../../../services/dashboard/DashboardReportCatalogue'

const all = -1

/** The ids that are sent if every type is ticked. */
export const allTypes: readonly number[] = [all]

export const isTypeTicked = (typeIds: readonly number[], typeId: number) =>
  typeIds.includes(all) || typeIds.includes(typeId)

/** Returns the ticked types after a tap. The entry for all types changes them all, and is ticked if all others are. */
export function withType(
  types: readonly DashboardType[],
  typeIds: readonly number[],
  typeId: number,
  isTicked: boolean,
) {
  if (typeId === all) return isTicked ? allTypes : []
  const single = types.map(({ dashBoardTypeId }) => dashBoardTypeId).filter((id) => id !== all)
  const ticked = single.filter((id) => (id === typeId ? isTicked : isTypeTicked(typeIds, id)))
  return ticked.length === single.length ? allTypes : ticked
}
