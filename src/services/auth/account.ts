import type { AccountType } from '../../state/Session'

/** Finds the account in a typed user name: the login name, and which of the bank's companies knows the person. */
export function accountOf(userName: string): Account {
  const name = userName.trim().toLowerCase()
  if (name.includes('member\\')) {
    return { accountType: 'member', realm: 'member', loginName: name.split('\\')[1] ?? '' }
  }
  const accountType = name.includes('.mic') ? 'mic' : name.includes('.amc') ? 'amc' : 'bank'
  return { accountType, realm: 'internal', loginName: name }
}

export interface Account {
  readonly accountType: AccountType
  readonly realm: 'member' | 'internal'
  /** Without the realm before it. */
  readonly loginName: string
}
