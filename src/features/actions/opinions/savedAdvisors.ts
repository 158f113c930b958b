import { child, int, list, optional, record, required, text } from '../../../models/record'
import { Prefs } from '../../../platform/Prefs'
import { StaffContact } from '../../../services/people/StaffContact'

/** The values of an advisor that the form shows. Nothing else is stored on the device. */
class SavedAdvisor extends record('SavedAdvisor', {
  staffId: int(),
  employeeId: optional(int()),
  fullName: text(),
  loginName: text(),
}) {}

/** The advisors whom an account on this device asked last. */
class AccountEmployees extends record('AccountEmployees', {
  accountName: required(text()),
  listEmployees: list(child(SavedAdvisor)),
}) {}

const key = 'dataUserGiveOpinionSign'

/** Returns the last three advisors, the latest first. They stay on the device, for each account separately. */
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

/** The id by which the services know an advisor. Several people may have the same name. */
export const advisorId = ({ employeeId, staffId }: StaffContact) => employeeId || staffId

/** A damaged list counts as empty. */
function readAccounts(): readonly AccountEmployees[] {
  try {
    return AccountEmployees.listFromJson(JSON.parse(Prefs.getString(key) || '[]'))
  } catch {
    return []
  }
}
