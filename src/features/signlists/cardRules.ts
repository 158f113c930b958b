import { bankNow, formatDate, tryParseDateTime } from '../../models/dates'
import type { DigitalSignModel } from '../../services/sign/DigitalSignModel'
import { SignList, SignPart } from '../../services/sign/SignList'
import type { SignListSearch } from '../../services/sign/signListRequest'

/** Each kind of card has lines of its own: see `TextCard`. */
export type CardKind = 'draft' | 'written' | 'promulgation' | 'done' | 'toDo'

export function cardKind(tabId: number, state: number): CardKind {
  if (tabId === SignList.submitted) return state === 0 ? 'draft' : 'written'
  if (tabId === SignList.promulgation) return 'promulgation'
  return state === 2 || state === 4 ? 'done' : 'toDo'
}

/**
 * Returns a text like "10/03/2026 (Đã trình 1 ngày, 2 giờ, 5 phút)", and whether that is more than three days ago. Null
 * if there is no date.
 */
export function sentSince(sendDate: string, now = bankNow()) {
  const sent = tryParseDateTime(sendDate)
  if (!sent) return null
  const seconds = Math.trunc((now.getTime() - sent.getTime()) / 1000)
  const minutes = Math.trunc(seconds / 60)
  const [days, hours] = [Math.trunc(minutes / 1440), Math.trunc(minutes / 60)]
  const ago = `Đã trình ${days} ngày, ${modulo(hours, 24)} giờ, ${modulo(minutes, 60)} phút`
  return { text: `${formatDate('dd/MM/yyyy', sent)} (${ago})`, isLate: seconds > 3 * 24 * 3600 }
}

/** Returns the colour of the words on a card that say what people have to do with the text. */
export function colorOfType({ tabId, states }: Pick<SignListSearch, 'tabId' | 'states'>) {
  if (states.includes(SignPart.papersAdded)) return 'ink'
  if (states[0] === SignPart.comingSoon) return 'orange'
  return colorsOfLists[tabId] ?? 'green'
}

const colorsOfLists: Readonly<Record<number, 'red' | 'orange'>> = {
  [SignList.signature]: 'red',
  [SignList.review]: 'orange',
  [SignList.formCheck]: 'orange',
  [SignList.flash]: 'red',
  [SignList.assistantReview]: 'orange',
  [SignList.authorised]: 'red',
}

/**
 * Returns how many hours are left until the deadline, or have passed since, such as "1.5". The colour warns of texts
 * that nobody has handled: ordinary ones a day before their deadline, the most urgent ones four hours before.
 */
export function timeLeft(
  { remainingTime, deadlineDate, priorityId, state }: TimedText,
  now = bankNow(),
): { label: 'remaining' | 'overdue'; hours: string; color: 'ink' | 'orange' | 'red' } | null {
  if (remainingTime === null || remainingTime === -1) return null
  const deadline = tryParseDateTime(deadlineDate ?? '')
  const isOverdue = deadline !== null && now > deadline
  const isNear = Math.ceil(remainingTime / 60) <= (hoursToWarn[priorityId] ?? Number.NEGATIVE_INFINITY)
  const isHandled = state !== 0
  const warning = isOverdue ? 'red' : isNear ? 'orange' : 'ink'
  return {
    label: isOverdue ? 'overdue' : 'remaining',
    hours: `${Number((remainingTime / 60).toFixed(2))}`,
    color: isHandled ? 'ink' : warning,
  }
}

type TimedText = Pick<DigitalSignModel, 'remainingTime' | 'deadlineDate' | 'priorityId' | 'state'>

const hoursToWarn: Readonly<Record<number, number>> = { 1: 24, 2: 16, 3: 16, 4: 4, 5: 4, 6: 16, 7: 24 }

/** Never returns less than 0. */
const modulo = (value: number, divisor: number) => ((value % divisor) + divisor) % divisor
