import { SignList, SignPart } from '../../services/sign/SignList'
import type { Layout } from '../../ui_kit/look/layout'
import type { PushPayload } from './PushPayload'
import type { PushDestination } from './pushTargets'

/** Returns what a message opens. Null if it opens nothing. */
export function pushDestination(message: PushPayload, layout: Layout): PushDestination | null {
  const { featureId } = message
  const isKnown = Object.hasOwn(destinations, featureId)
  return isKnown ? (destinations[featureId]?.(message, layout) ?? null) : null
}

const destinations: Readonly<Record<string, Rule>> = {
  van_ban_trinh_ky: toSign(SignList.submitted, 1),
  van_ban_ky_duyet: toSign(SignList.signature, SignPart.toSign),
  van_ban_ban_hanh: toSign(SignList.promulgation, 0),
  van_ban_xet_duyet: toSign(SignList.review, SignPart.toReview),
  kiem_soat_the_thuc: toSign(SignList.formCheck, 0),

  chuyen_van_ban: ({ textId }) =>
    textId === 0
      ? { target: 'documentList', value: undefined, wait: 0 }
      : { target: 'transferredDocument', value: textId, wait: 50 },

  ho_so_hop: ({ textId }, layout) =>
    layout === 'phone'
      ? { target: 'meetingRecordNotice', value: undefined, wait: 300 }
      : { target: 'meetingRecord', value: textId, wait: 300 },

  comment_report_note: ({ reportId, reportDate }, layout) => ({
    target: 'reportNote',
    value: { reportId, reportDate },
    wait: layout === 'phone' ? 0 : 300,
  }),

  mission_leader_assignment: ({ missionId }, layout) => ({
    target: 'mission',
    value: { id: missionId ?? -1, indexTabSelected: 1 },
    wait: layout === 'phone' ? 0 : 300,
  }),

  xac_nhan_ky_duyet: ({ textId, title, timeStamp }) => ({
    target: 'signConfirmation',
    value: { textId, title, startedAt: timeStamp },
    wait: 0,
  }),
  van_ban_cho_xac_thuc: (message) =>
    isRequest(message)
      ? {
          target: 'signVerification',
          value: { ...requestOf(message), isMultiSign: message.isMultiSign },
          wait: 300,
        }
      : null,
  xac_thuc_dong_dau: (message) =>
    isRequest(message) ? { target: 'sealVerification', value: requestOf(message), wait: 300 } : null,

  parley_transfer_opinion: toParleyItem,
  parley_retransfer_opinion: toParleyItem,
  parley_create_opinion: toParleyItem,
  parley_transfer_initiative: toParleyItem,
  parley_retransfer_initiative: toParleyItem,
  parley_create_initiative: toParleyItem,
  parley_synthetic_opinion: toParley,
  parley_synthetic_initiative: toParley,
  parley_synthetic_all: toParley,
}

type Rule = (message: PushPayload, layout: Layout) => PushDestination | null

/** Opens the text that the message names, or else the list with all waiting texts. */
function toSign(listKind: number, status: number): Rule {
  return ({ textId, tabId }, layout) =>
    textId === 0
      ? { target: 'signList', value: { listKind, statuses: [status] }, wait: 0 }
      : {
          target: 'signDetail',
          value: { textId, tabId, openedFromPush: true },
          wait: layout === 'phone' ? 200 : 300,
        }
}

function toParleyItem({ featureId, textId }: PushPayload): PushDestination {
  return { target: 'parleyItem', value: { featureId, textId }, wait: 0 }
}

function toParley({ featureId, textId }: PushPayload): PushDestination {
  return { target: 'parley', value: { featureId, textId }, wait: 0 }
}

const isRequest = ({ challenge, traceId }: PushPayload) => challenge !== '' && traceId !== ''

const requestOf = ({ challenge, channel, content, traceId, createDate, certNumber }: PushPayload) => ({
  challenge,
  channel,
  content,
  traceId,
  createDate,
  certNumber,
})
