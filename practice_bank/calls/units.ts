import { containsText } from '../../src/models/diacritics'
import type { Call, Calls } from '../Call'
import { findUnit, units } from '../data/units'
import { pageOf } from '../paging'
import { unitRecord } from '../records'

export const unitCalls: Calls = {
  /** Without ids, this returns the units below the root. */
  'vhr-org/v1.0/by-parent-org-ids': ({ body: { ids } }: Call<{ ids: number[] }>) => {
    const parents = ids.length > 0 ? ids.map(findUnit) : units.slice(0, 1)
    return parents.flatMap((parent) => parent?.children.map(unitRecord) ?? [])
  },

  'vhr-org/v1.0/search-by-name': ({ body: { name }, query }: Call<{ name: string }>) =>
    pageOf(
      units.filter((unit) => containsText(unit.name, name)),
      query,
      unitRecord,
    ),

  'vhr-org/v1.0/find-by-ids': ({ body: ids }: Call<number[]>) =>
    units.filter(({ id }) => ids.includes(id)).map(unitRecord),
}
