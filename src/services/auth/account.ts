import type { AccountType } from '../../state/Session'

/** Reads a typed user name. Parts of it tell for which of the bank's companies the person works. */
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
  /** The user name without "member\" before it. */
  readonly loginName: string
}
