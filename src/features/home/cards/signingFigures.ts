import { UserRoles } from '../../../models/enumerations'
import type { TextCounterName } from '../../../services/dashboard/TextCounters'
import { SignList, SignPart } from '../../../services/sign/SignList'
import type { Session } from '../../../state/Session'
import type { TextKey } from '../../../ui_kit/texts/keys'

type Person = Pick<Session, 'roleLevel' | 'isTgd' | 'hasTgdLeader' | 'hasAssistants'>

/** 1 shows the assistant's figures, 2 the leader's. */
export type SigningView = 1 | 2

/** A figure on the signing card. A tap opens the list of the counted documents. */
export interface SigningFigure {
  readonly label: TextKey
  /** Own figures, or those of the person's leaders or assistants. */
  readonly from: 'own' | 'others'
  readonly counter: TextCounterName
  readonly listKind: number
  readonly status: number
}

/** Returns the figures, the main one first. */
export function signingFigures(person: Person, view: SigningView): readonly SigningFigure[] {
  const labels: Partial<Record<TextKey, TextKey>> = {
    ...(speaksOfFiles(person) && fileLabels),
    ...(isCumulative(person, view) && cumulativeLabels),
  }
  return figures[figuresOf(person, view)].map((figure) => ({
    ...figure,
    label: labels[figure.label] ?? figure.label,
  }))
}

function figuresOf({ roleLevel }: Person, view: SigningView): keyof typeof figures {
  if (roleLevel === UserRoles.lddv) return view === 2 ? 'leader' : 'assistantsOfLeader'
  if (roleLevel === UserRoles.tl) return view === 1 ? 'assistant' : 'leadersOfAssistant'
  return roleLevel === UserRoles.vt ? 'clerk' : 'staff'
}

const figures = {
  leader: [
    figure('waiting_sign', 'own', 'signWaitingApproval', SignList.signature, SignPart.toSign),
    figure('signed', 'own', 'signApproved', SignList.signature, SignPart.signed),
    figure('rejected', 'own', 'signReject', SignList.signature, SignPart.rejected),
  ],
  assistantsOfLeader: [
    figure('waiting_approved', 'others', 'waitingApproval', SignList.assistantReview, SignPart.toReview),
    figure('wait_records', 'others', 'waitingAddText', SignList.assistantReview, SignPart.papersMissing),
  ],
  assistant: [
    figure('waiting_approved', 'own', 'waitingApproval', SignList.review, SignPart.toReview),
    figure('wait_records', 'own', 'waitingAddText', SignList.review, SignPart.papersMissing),
  ],
  leadersOfAssistant: [
    figure('waiting_sign', 'others', 'textUnsigned', SignList.review, SignPart.leaderToSign),
    figure('signed', 'others', 'textSigned', SignList.review, SignPart.leaderSigned),
    figure('rejected', 'others', 'textReject', SignList.review, SignPart.leaderRejected),
  ],
  clerk: [
    figure('waiting_ks', 'own', 'waitingFomalityControl', SignList.formCheck, 0),
    figure('reviewed_modality', 'own', 'fomalitedControl', SignList.formCheck, 4),
    figure('rejected', 'own', 'fomalityControlReject', SignList.formCheck, 2),
  ],
  staff: [
    figure('sign_processing', 'own', 'signingProgress', SignList.submitted, 1),
    figure('sign_wait_promulgate', 'own', 'waitingPromulgate', SignList.submitted, 3),
    figure('sign_promulgated', 'own', 'promulgated', SignList.submitted, 4),
  ],
} satisfies Record<string, readonly SigningFigure[]>

function figure(
  label: TextKey,
  from: SigningFigure['from'],
  counter: TextCounterName,
  listKind: number,
  status: number,
): SigningFigure {
  return { label, from, counter, listKind, status }
}

const fileLabels: Partial<Record<TextKey, TextKey>> = {
  waiting_sign: 'waiting_sign_file',
  waiting_approved: 'waiting_approved_file',
}
const cumulativeLabels: Partial<Record<TextKey, TextKey>> = { wait_records: 'wait_records_cummulative' }

/** Returns the names of the two views, the person's own first. Null if there is only one view. */
export function signingViews(person: Person) {
  const isLeader = person.roleLevel === UserRoles.lddv
  if (person.roleLevel !== UserRoles.tl && !(isLeader && person.hasAssistants)) return null
  const hasFiles = speaksOfFiles(person)
  const assistant = { value: 1, label: hasFiles ? 'vp_ceo' : 'assistant' } as const
  const leader = { value: 2, label: hasFiles ? 'ceo' : 'boss' } as const
  return isLeader ? [leader, assistant] : [assistant, leader]
}

/** Whether the labels say "dossiers" instead of "documents", as for the top management and its assistants. */
export const speaksOfFiles = ({ roleLevel, isTgd, hasTgdLeader }: Person) =>
  isTgd || (roleLevel === UserRoles.tl && hasTgdLeader)

export const isCumulative = ({ isTgd, hasTgdLeader }: Person, view: SigningView) =>
  (isTgd || hasTgdLeader) && view === 1
