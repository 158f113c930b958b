import { subDays } from 'date-fns'
import { formatDate } from '../../src/models/dates'
import { ApprovalChart, ApprovalChartCounts } from '../../src/services/dashboard/ApprovalChart'
import { PendingTextDay, PendingTextStats } from '../../src/services/dashboard/PendingTextStats'
import { SlaChart, SlaProcessSeries } from '../../src/services/dashboard/SlaChart'
import { SlaTextCounts, SlaTextDetail } from '../../src/services/dashboard/SlaTextCounts'
import { TextCounters } from '../../src/services/dashboard/TextCounters'
import type { Bank } from '../Bank'
import { type Call, type Calls, Refusal } from '../Call'
import { isHead, type Person } from '../data/Person'
import { inventSigningTexts, type SigningStage, type SigningText } from '../data/signing'
import { dayOf } from '../dates'

const signingTextsOf = (bank: Bank) => bank.keep('signing texts', () => inventSigningTexts(bank.now()))

/** The figures of the documents to sign. */
export const signingCalls: Calls = {
  'sign/v1.0/home/text-count-v2': ({ bank, person }) => {
    const texts = between(signingTextsOf(bank), ...latestDays(bank))
    const written = texts.filter(({ author }) => author === person)
    const checked = texts.filter(({ clerk }) => clerk === person)
    const approved = texts.filter(({ assistant }) => assistant === person)
    const signed = texts.filter(({ signer }) => signer === person)
    return new TextCounters({
      signWaitingApproval: count(signed, 'signature'),
      signApproved: count(signed, 'promulgation', 'promulgated'),
      signReject: count(signed, 'rejected'),
      waitingApproval: count(approved, 'approval'),
      waitingAddText: count(approved, 'morePapers'),
      waitingFomalityControl: count(checked, 'formCheck'),
      fomalitedControl: checked.length - count(checked, 'formCheck', 'formRejected'),
      fomalityControlReject: count(checked, 'formRejected'),
      signingProgress: count(written, ...beforeSignature, 'signature'),
      waitingPromulgate: count(written, 'promulgation'),
      promulgated: count(written, 'promulgated'),
    })
  },

  /** 1 tells an assistant of the leaders, 2 a leader of the assistants. */
  'sign/v1.0/home/text-count-v2/support': ({ bank, person, body }: Call<Days & { type: number }>) => {
    const isAllowed = body.type === 2 ? isHead(person) : !isHead(person) && person.leaderIds.length > 0
    if (!isAllowed) throw new Refusal('403', 'Bạn không có quyền xem số liệu này')
    const texts = between(signingTextsOf(bank), body.fromDate, body.toDate).filter(({ signer }) =>
      body.type === 2 ? signer === person : person.leaderIds.includes(signer.id),
    )
    return new TextCounters({
      waitingApproval: count(texts, 'approval'),
      waitingAddText: count(texts, 'morePapers'),
      textUnsigned: count(texts, 'signature'),
      textSigned: count(texts, 'promulgation', 'promulgated'),
      textReject: count(texts, 'rejected'),
    })
  },

  'sign/v1.0/home/text-count-forthcoming': ({
    bank,
    person,
    body,
  }: Call<Days & { comingSoonType: boolean }>) => {
    const coming = between(signingTextsOf(bank), body.fromDate, body.toDate).filter(({ signer }) =>
      body.comingSoonType ? person.leaderIds.includes(signer.id) : signer === person,
    )
    return count(coming, ...beforeSignature)
  },

  'sign/v1.0/home/graph/pending-text-stats': ({ bank, person }) => {
    const texts = ofManagement(bank, person)
    const days = Array.from({ length: 7 }, (_, index) => dayOf(subDays(bank.now(), 6 - index)))
    return new PendingTextStats({
      totalUnprocessed: texts.filter(isOpen).length,
      details: days.map((date) => {
        const ofDay = between(texts, date, date)
        const processedCount = ofDay.filter((text) => !isOpen(text)).length
        return new PendingTextDay({ date, textCount: ofDay.length, processedCount })
      }),
    })
  },

  'sign/v1.0/chart-approval': ({ bank, person, body }: Call<{ startDate: string; endDate: string }>) => {
    const texts = between(ofManagement(bank, person), body.startDate.slice(0, 10), body.endDate.slice(0, 10))
    const dueDay = dayOf(subDays(bank.now(), 3))
    const counts = new ApprovalChartCounts({
      slaOverdue: texts.filter((text) => !isOpen(text) && !text.isInTime).length,
      dueDeadline: texts.filter((text) => isOpen(text) && text.day < dueDay).length,
      unDueDeadline: texts.filter((text) => isOpen(text) && text.day >= dueDay).length,
      slaOnTime: texts.filter((text) => !isOpen(text) && text.isInTime).length,
    })
    return new ApprovalChart({ assChartApproval: counts, ceoChartApproval: counts, ceo: isHead(person) })
  },

  'sign/v1.0/sla': ({ bank, person, body: { year } }: Call<{ year: number }>) => {
    const texts = ofManagement(bank, person)
    return new SlaChart({
      slaStandard: 85,
      display: true,
      ceo: isHead(person),
      slaProcesses: [0, 1].flatMap((typeRole) =>
        [1, 2, 3, 4].map((typeGroup) => {
          const ofGroup = texts.filter(({ slaGroup }) => typeGroup === 4 || slaGroup === typeGroup)
          // The assistant is done before the leader is.
          const inTime = (text: SigningText) => text.isInTime || (typeRole === 1 && text.id % 2 === 0)
          return new SlaProcessSeries({
            typeRole,
            typeGroup,
            year,
            monthValueMap: byMonth(ofGroup, year, (found) =>
              found.length ? Math.round((found.filter(inTime).length / found.length) * 100) : 0,
            ),
          })
        }),
      ),
    })
  },

  'text/v1.0/sla/count-text': ({
    bank,
    person,
    body,
  }: Call<{ leaderYear: number; assistantYear: number }>) => {
    const texts = ofManagement(bank, person)
    const detail = (year: number, stages: Record<'done' | 'open' | 'papers', readonly SigningStage[]>) => {
      const monthsOf = (wanted: readonly SigningStage[]) =>
        byMonth(texts, year, (found) => count(found, ...wanted))
      const [detailProcessed, detailNonProcessed, detailPendingAddBrief] = [
        monthsOf(stages.done),
        monthsOf(stages.open),
        monthsOf(stages.papers),
      ]
      return new SlaTextDetail({
        processedCount: sum(detailProcessed),
        nonProcessedCount: sum(detailNonProcessed),
        waitingAddTextCount: sum(detailPendingAddBrief),
        detailProcessed,
        detailNonProcessed,
        detailPendingAddBrief,
      })
    }
    return new SlaTextCounts({
      isShown: isHead(person) || person.leaderIds.length > 0,
      isCEO: person.unit.id === 100,
      assistantDetail: detail(body.assistantYear, {
        done: ['signature', ...signed, 'rejected'],
        open: ['approval'],
        papers: ['morePapers'],
      }),
      leaderDetail: detail(body.leaderYear, { done: signed, open: ['signature'], papers: [] }),
    })
  },
}

interface Days {
  readonly fromDate: string
  readonly toDate: string
}

const beforeSignature = ['formCheck', 'approval', 'morePapers'] as const
const signed = ['promulgation', 'promulgated'] as const

const isOpen = ({ stage }: SigningText) => [...beforeSignature, 'signature'].includes(stage)

const count = (texts: readonly SigningText[], ...stages: readonly SigningStage[]) =>
  texts.filter(({ stage }) => stages.includes(stage)).length

/** What the person signs, or the leaders whom the person assists. */
const ofManagement = (bank: Bank, person: Person) =>
  signingTextsOf(bank).filter(({ signer }) => signer === person || person.leaderIds.includes(signer.id))

/** Whole days, both included. */
const between = (texts: readonly SigningText[], fromDay: string, toDay: string) =>
  texts.filter(({ day }) => day >= fromDay && day <= toDay)

const latestDays = (bank: Bank) => [dayOf(subDays(bank.now(), 89)), dayOf(bank.now())] as const

/** By the number of the month, "1" to "12". */
function byMonth(texts: readonly SigningText[], year: number, value: (found: SigningText[]) => number) {
  return new Map(
    Array.from({ length: 12 }, (_, index) => {
      const month = formatDate('yyyy-MM', new Date(year, index))
      return [`${index + 1}`, value(texts.filter(({ day }) => day.startsWith(month)))]
    }),
  )
}

const sum = (months: ReadonlyMap<string, number>) =>
  [...months.values()].reduce((total, value) => total + value, 0)
