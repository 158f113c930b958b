import { subDays } from 'date-fns'
import type { Bank } from '../Bank'
import { type Call, type Calls, Refusal } from '../Call'
import { isHead, type Person } from '../data/Person'
import type { PracticeText, Step, StepKind } from '../data/PracticeText'
import { dayOf } from '../dates'
import { between, type Days, listedTexts } from '../signingLists'
import { stageOf, textsOf } from '../texts'

/** The figures about texts to sign. A tap on a figure opens a list, which must have as many rows as the figure says. */
export const signingCalls: Calls = {
  'sign/v1.0/home/text-count-v2': ({ bank, person }) => {
    const count = counterOf(bank, person, latestDays(bank))
    return {
      signWaitingApproval: count(1, -10),
      signApproved: count(1, -40),
      signReject: count(1, -20),
      waitingApproval: count(3, 10),
      approved: count(3, 40),
      approvedReject: count(3, 20),
      waitingAddText: count(3, 91),
      addedText: count(3, 92),
      waitingFomalityControl: count(4, 0),
      fomalitedControl: count(4, 4),
      fomalityControlReject: count(4, 2),
      signingProgress: count(0, 1),
      waitingPromulgate: count(0, 3),
      promulgated: count(0, 4),
    }
  },

  /** Type 1 shows assistants the figures of their leaders, type 2 shows leaders those of their assistants. */
  'sign/v1.0/home/text-count-v2/support': ({ bank, person, body }: Call<Days & { type: number }>) => {
    const isAllowed = body.type === 2 ? isHead(person) : !isHead(person) && person.leaderIds.length > 0
    if (!isAllowed) throw new Refusal('403', 'Bạn không có quyền xem số liệu này')
    const count = counterOf(bank, person, body)
    return body.type === 2
      ? { waitingApproval: count(6, 10), waitingAddText: count(6, 91) }
      : { textUnsigned: count(3, 93), textSigned: count(3, 94), textReject: count(3, 95) }
  },

  'sign/v1.0/home/text-count-forthcoming': ({
    bank,
    person,
    body,
  }: Call<Days & { comingSoonType: boolean }>) =>
    counterOf(bank, person, body)(body.comingSoonType ? 3 : 1, -99),

  'sign/v1.0/home/graph/pending-text-stats': ({ bank, person }) => {
    const texts = ofManagement(bank, person)
    const days = Array.from({ length: 7 }, (_, index) => dayOf(subDays(bank.now(), 6 - index)))
    return {
      totalUnprocessed: texts.filter(isOpen).length,
      details: days.map((date) => {
        const ofDay = between(texts, { fromDate: date, toDate: date })
        const processedCount = ofDay.filter((text) => !isOpen(text)).length
        return { date, textCount: ofDay.length, processedCount }
      }),
    }
  },

  'sign/v1.0/chart-approval': ({ bank, person, body }: Call<{ startDate: string; endDate: string }>) => {
    const days = { fromDate: body.startDate.slice(0, 10), toDate: body.endDate.slice(0, 10) }
    const texts = between(ofManagement(bank, person), days)
    const open = texts.filter(isOpen)
    const done = texts.filter((text) => !isOpen(text))
    const counts = {
      slaOverdue: done.filter(({ isInTime }) => !isInTime).length,
      dueDeadline: open.filter(({ dueAt }) => dueAt < bank.now()).length,
      unDueDeadline: open.filter(({ dueAt }) => dueAt >= bank.now()).length,
      slaOnTime: done.filter(({ isInTime }) => isInTime).length,
    }
    return { assChartApprovalDTO: counts, ceoChartApprovalDTO: counts, ceo: isHead(person) }
  },

  'sign/v1.0/sla': ({ bank, person, body: { year } }: Call<{ year: number }>) => {
    const texts = ofManagement(bank, person)
    return {
      slaStandard: 85,
      display: true,
      ceo: isHead(person),
      slaProcessDTOS: [0, 1].flatMap((typeRole) =>
        [1, 2, 3, 4].map((typeGroup) => {
          const ofGroup = texts.filter(({ slaGroup }) => typeGroup === 4 || slaGroup === typeGroup)
          // Assistants (`typeRole` 1) are in time more often than leaders.
          const inTime = (text: PracticeText) => text.isInTime || (typeRole === 1 && text.id % 2 === 0)
          const percent = (found: readonly PracticeText[]) =>
            found.length ? Math.round((found.filter(inTime).length / found.length) * 100) : 0
          return { typeRole, typeGroup, year, monthValueMap: byMonth(ofGroup, year, percent) }
        }),
      ),
    }
  },

  'text/v1.0/sla/count-text': ({
    bank,
    person,
    body,
  }: Call<{ leaderYear: number; assistantYear: number }>) => {
    const texts = ofManagement(bank, person)
    const isAsked = ({ additions }: PracticeText) => additions.some(({ addedAt }) => !addedAt)
    const detail = (year: number, kind: StepKind) => {
      const monthsOf = (fits: (step: Step, text: PracticeText) => boolean) =>
        byMonth(texts, year, (found) => {
          const isCounted = (text: PracticeText) => {
            const step = text.steps.findLast((each) => each.kind === kind)
            return step !== undefined && fits(step, text)
          }
          return found.filter(isCounted).length
        })
      const detailProcessed = monthsOf(({ actedAt }) => actedAt !== null)
      const detailNonProcessed = monthsOf(({ state }, text) => state === 'current' && !isAsked(text))
      const detailPendingAddBrief = monthsOf(({ state }, text) => state === 'current' && isAsked(text))
      return {
        processedCount: sum(detailProcessed),
        nonProcessedCount: sum(detailNonProcessed),
        waitingAddTextCount: sum(detailPendingAddBrief),
        detailProcessed,
        detailNonProcessed,
        detailPendingAddBrief,
      }
    }
    return {
      isShown: isHead(person) || person.leaderIds.length > 0,
      isCEO: person.unit.id === 100,
      assistantDetail: detail(body.assistantYear, 'review'),
      leaderDetail: detail(body.leaderYear, 'signature'),
    }
  },
}

const counterOf = (bank: Bank, person: Person, days: Days) => (tab: number, state: number) =>
  listedTexts(bank, person, tab, state, days).length

const isOpen = (text: PracticeText) => stageOf(text) === 'onItsWay'

/** Returns the submitted texts that are signed by the person, or by a leader whom the person assists. */
const ofManagement = (bank: Bank, person: Person) =>
  textsOf(bank).filter(
    ({ facts: { signer }, submittedAt }) =>
      submittedAt && (signer === person || person.leaderIds.includes(signer.id)),
  )

const latestDays = (bank: Bank): Days => ({
  fromDate: dayOf(subDays(bank.now(), 89)),
  toDate: dayOf(bank.now()),
})

type Months = Readonly<Record<string, number>>

/** Calculates a value for each month of the year. The keys are "1" to "12". */
function byMonth(
  texts: readonly PracticeText[],
  year: number,
  value: (found: PracticeText[]) => number,
): Months {
  const ofYear = texts.filter(({ createdAt }) => createdAt.getFullYear() === year)
  const months = Array.from({ length: 12 }, (_, month) => [
    `${month + 1}`,
    value(ofYear.filter(({ createdAt }) => createdAt.getMonth() === month)),
  ])
  return Object.fromEntries(months)
}

const sum = (months: Months) => Object.values(months).reduce((total, value) => total + value, 0)
