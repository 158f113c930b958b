import type { Step, StepKind } from './data/PracticeText'
import { timeOf } from './dates'

/**
 * Returns the steps of a document or text as the services do, in lists by their kind. `write` adds the values that only
 * texts have.
 */
export function stepLists(steps: readonly Step[], write: (step: Step) => object = () => ({})) {
  const listOf = (...kinds: readonly StepKind[]) =>
    steps.filter(({ kind }) => kinds.includes(kind)).map((step) => ({ ...stepValues(step), ...write(step) }))
  return {
    // Comments of assistants are also in a list of their own.
    assistantComment: listOf('review').filter(({ textComment }) => textComment !== ''),
    approvalSign: listOf('signature'),
    approval: listOf('formCheck', 'review'),
    flashesSign: listOf('flash'),
    flashesSignAll: listOf('flash', 'signature'),
  }
}

/** The bank never sends the text of a hidden comment. */
function stepValues({ id, kind, person, state, receivedAt, actedAt, comment, parallel, detail }: Step) {
  return {
    textProcessId: id,
    state: states[state],
    stateAction: actionOf(kind, state),
    sendDate: receivedAt ? timeOf(receivedAt) : '',
    actionDate: actedAt ? timeOf(actedAt) : '',
    signatureType: signatureTypes[kind],
    signLevelParallel: parallel,
    empVhrId: person.id,
    fullName: person.fullName,
    positionName: person.position,
    orgVhrId: person.unit.id,
    orgVhrName: person.unit.name,
    ...detail,
    textComment: detail.hasCommentHidden ? '' : comment,
  }
}

/** The result appears in the middle of a sentence: "… đã ký 14:39 09/03/2026". */
function actionOf(kind: StepKind, state: Step['state']) {
  if (state === 'rejected') return 'đã từ chối'
  if (state !== 'done') return ''
  return kind === 'signature' || kind === 'flash' ? 'đã ký' : 'đã duyệt'
}

const states = { toCome: 0, current: 1, rejected: 2, done: 4 } as const
const signatureTypes: Readonly<Partial<Record<StepKind, number>>> = {
  formCheck: 1,
  flash: 2,
  signature: 3,
  review: 4,
}
