import type { Call, Calls } from '../Call'
import type { Person } from '../data/Person'
import { people } from '../data/people'

export const categoryCalls: Calls = {
  'category/v1.0/find-by-type-code': ({ body: type }: Call<string>) => {
    const sysCatTypeId = Object.keys(categories).indexOf(type) + 1
    const sysCatType = { sysCatTypeId, code: type, name: type }
    return Object.entries(categories[type] ?? {}).map(([code, value], index) => ({
      sysCatId: sysCatTypeId * 100 + index,
      code,
      name: code,
      value,
      sysCatTypeId,
      sysCatType,
    }))
  },
}

/** The bank's settings for everybody, by type and code. */
const categories: Readonly<Record<string, Readonly<Record<string, string>>>> = {
  // Ids of people: the general director, and the deputy who signs by authorisation.
  TGD: { TGD: idOf('minh.hoang') },
  SIGN_UQ: { SIGN_UQ: idOf('phuong.do') },
  // How many documents can be signed at once.
  SIZE_APPROVAL: { SIZE_APPROVAL: '20' },
  MULTIPLE_SIGN: {
    SIZE_APPROVAL_MULTIPLE_SIGN_VTCA: '25',
    SIZE_APPROVAL_MULTIPLE_SIGN_MBCA: '30',
    SIZE_APPROVAL_MULTIPLE_SIGN_NORMAL: '50',
  },
}

/** Whether the person signs by authorisation. Nobody else may sign a whole list at once. */
export const isSignUq = ({ id }: Person) => categories.SIGN_UQ?.SIGN_UQ === `${id}`

function idOf(userName: string) {
  return String(people.find((person) => person.userName === userName)?.id)
}
