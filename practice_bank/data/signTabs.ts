import { UserTab } from '../../src/models/DocumentFilterCatalog'
import { hasRole, type Person } from './Person'
import type { RoleCode } from './roles'

/** The lists of documents to sign, each for the people with one of these roles. */
const tabs: readonly { readonly id: number; readonly name: string; readonly roles: readonly RoleCode[] }[] = [
  { id: 0, name: 'Trình ký', roles: ['NV', 'VT', 'TL'] },
  { id: 1, name: 'Ký duyệt', roles: ['LDDV', 'TTDV'] },
  { id: 2, name: 'Ban hành', roles: ['VT'] },
  { id: 3, name: 'Xét duyệt', roles: ['TL', 'LDDV'] },
  { id: 4, name: 'Kiểm soát thể thức', roles: ['VT'] },
  { id: 5, name: 'Ký nháy', roles: ['NV', 'LDDV', 'TTDV'] },
  { id: 6, name: 'Trợ lý rà soát', roles: ['TL', 'LDDV'] },
]

export const signTabsOf = (person: Person) =>
  tabs.filter(({ roles }) => hasRole(person, ...roles)).map(({ id, name }) => new UserTab({ id, name }))
