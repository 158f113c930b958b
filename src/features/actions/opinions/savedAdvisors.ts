import { child, list, record, required, text } from '../../../models/record'
import { Prefs } from '../../../platform/Prefs'
import { StaffContact } from '../../../services/people/StaffContact'

/** Whom an account of this device has asked last. */
class AccountEmployees extends record('AccountEmployees', {
  accountName: required(text()),
  listEmployees: list(child(StaffContact)),
}) {}

const key = 'dataUserGiveOpinionSign'

/** The last three, the latest first. They outlive the session: the next person sees others, by the account's name. */
export const savedAdvisors = (accountName: string): readonly StaffContact[] =>
  readAccounts().findLast((account) => account.accountName === accountName)?.listEmployees ?? []

export function saveAdvisors(accountName: string, asked: readonly StaffContact[]) {
  const all = [...asked, ...savedAdvisors(accountName)]
  const isFirst = (person: StaffContact, index: number) =>
    all.findIndex((each) => advisorId(each) === advisorId(person)) === index
  const account = new AccountEmployees({ accountName, listEmployees: all.filter(isFirst).slice(0, 3) })
  const others = readAccounts().filter((each) => each.accountName !== accountName)
  Prefs.setString(key, JSON.stringify([...others, account]))
}

/** By this number the services know an advisor. Names repeat in a bank. */
export const advisorId = ({ employeeId, staffId }: StaffContact) => employeeId || staffId

/** A damaged list is an empty one. */
function readAccounts(): readonly AccountEmployees[] {
  try {
    return AccountEmployees.listFromJson(JSON.parse(Prefs.getString(key) || '[]'))
  } catch {
    return []
  }
}
