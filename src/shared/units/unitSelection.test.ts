import { describe, expect, it, test } from 'vitest'
import { SysOrganization } from '../../models/UserInfo'
import { pathLabelOf, withTickChanged } from './unitSelection'

const unit = (sysOrganizationId: number, name = '') => new SysOrganization({ sysOrganizationId, name })

describe('a tick', () => {
  it('puts the unit first, and a second one removes every copy of it', () => {
    const chosen = withTickChanged([unit(1)], unit(2))
    expect(chosen).toEqual([unit(2), unit(1)])
    expect(withTickChanged([...chosen, unit(2, 'an older name')], unit(2))).toEqual([unit(1)])
  })
})

test.each([
  ['R - A - B', 'A/ R'],
  ['B - A - R', 'A/ R'],
  ['B', ''],
])('a unit "B" on the path "%s" belongs to "%s"', (pathName, label) => {
  expect(pathLabelOf(new SysOrganization({ name: 'B', pathName }))).toBe(label)
})
