import { child, int, list, optional, record, required, text } from '../../../models/record'
import { Prefs } from '../../../platform/Prefs'
import { StaffContact } from '../../../services/people/StaffContact'

/** Somebody as the form shows them. Nothing else stays on the device. */
class SavedAdvisor extends record('SavedAdvisor', {
  staffId: int(),
  employeeId: optional(int()),
  fullName: text(),
  loginName: text(),
}) {}

/** Whom an account of this device has asked last. */
class AccountEmployees extends record('AccountEmployees', {
  accountName: required(text()),
  listEmployees: list(child(SavedAdvisor)),
}) {}

const key = 'dataUserGiveOpinionSign'

/** The last three, the latest first. They outlive the session: the next person sees others, by the account's name. */
export function savedAdvisors(accountName: string): readonly StaffContact[] {
  const saved = readAccounts().findLast((account) => account.accountName === accountName)
  return (saved?.listEmployees ?? []).map((advisor) => new StaffContact({ ...advisor }))
}

export function saveAdvisors(accountName: string, asked: readonly StaffContact[]) {
  const all = [...asked, ...savedAdvisors(accountName)]
  const isFirst = (person: StaffContact, index: number) =>
    all.findIndex((each) => advisorId(each) === advisorId(person)) === index
  const latest = all.filter(isFirst).slice(0, 3)
  const listEmployees = latest.map((advisor) => new SavedAdvisor(advisor))
  const account = new AccountEmployees({ accountName, listEmployees })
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
