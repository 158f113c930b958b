import {
  BellRing,
  Check,
  FilePlus2,
  MessageCircleQuestionMark,
  MessageSquareText,
  Repeat2,
  Stamp,
  Undo2,
  UserRoundPen,
  UsersRound,
  X,
} from 'lucide-react'
import { Fragment } from 'react'
import type { DetailSignModel } from '../../services/sign/DetailSignModel'
import type { Pic } from '../../services/sign/Pic'
import { SignList, SignPart } from '../../services/sign/SignList'
import { PeopleLink } from '../../shared/contact/PeopleLink'
import { changing, foundInText } from '../../shared/signtext/foundInText'
import type { Action } from '../../ui_kit/actions/Action'
import { lookUp } from '../../ui_kit/busy/lookUp'
import { send } from '../../ui_kit/busy/send'
import { askConfirmation } from '../../ui_kit/dialogs/ConfirmDialog'
import type { Layout } from '../../ui_kit/look/layout'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import { translate } from '../../ui_kit/texts/LanguageController'
import type { Situation } from './rules'
import * as rules from './rules'
import type { SignDetailController } from './SignDetailController'
import { endsWithFinalSigner, isInParallelMode, signerNodes } from './signerOrder'

export function textActions(text: SignDetailController, layout: Layout): readonly Action<Situation>[] {
  const serves =
    (purpose: ReturnType<typeof rules.purposeOf>, fits = (_: Situation) => true) =>
    (situation: Situation) =>
      rules.purposeOf(situation) === purpose && fits(situation)
  const isFurther = (fits: (situation: Situation) => boolean) =>
    serves('signature', (situation) => rules.showsMore(situation) && fits(situation))
  /** Waits until `form` closes. If it was sent, the person is done with the text. */
  const follow = async (form: Promise<unknown>, state?: Parameters<typeof text.acted>[0]) => {
    if (await form) text.acted(state)
  }
  /** Waits until `form` closes. If it was sent, the text has changed but stays open. */
  const change = async (form: Promise<unknown>) => {
    if (await form) text.changed()
  }

  return [
    {
      key: 'remind',
      label: 'remind_sign',
      icon: BellRing,
      look: 'filled',
      when: serves('reminder'),
      run: ({ detail }) => remind(text, detail),
    },
    {
      key: 'correctComment',
      label: 'update_opinion_approve',
      icon: MessageSquareText,
      look: 'outlined',
      when: (situation) =>
        situation.subType !== SignPart.comingSoon &&
        situation.detail.isEditComment &&
        rules.ownStep(situation) !== undefined,
      run(situation) {
        const step = rules.ownStep(situation)
        const text = situation.detail
        return step && change(navigation.showNamed('ApprovalCommentDialog', { text, step }))
      },
    },
    {
      key: 'resubmit',
      label: 'resubmit',
      icon: Undo2,
      look: 'filled',
      when: ({ type, userProcessState }) => type === SignList.submitted && userProcessState === 2,
      run: (situation) => resubmit(text, situation),
    },
    {
      key: 'reject',
      label: 'reject',
      icon: X,
      look: 'outlined',
      when: serves(
        'signature',
        (situation) => rules.showsSignGroup(situation) && rules.isRejectable(situation, layout),
      ),
      run: () => text.signingRequested(true),
    },
    {
      key: 'sign',
      label: rules.signButtonLabel,
      icon: Check,
      look: 'filled',
      when: serves('signature', rules.showsSignGroup),
      run: () => text.signingRequested(false),
    },
    {
      key: 'giveOpinion',
      label: 'give_opinion',
      icon: MessageSquareText,
      look: 'filled',
      when: serves('opinion', ({ question }) => question !== null),
      run: ({ detail, question }) =>
        question &&
        follow(navigation.showNamed('GiveOpinionDialog', { text: detail, ...question }), {
          answeredId: question.textSignNextId,
        }),
    },
    {
      key: 'rejectPromulgation',
      label: 'reject_promulgate',
      icon: X,
      look: 'outlined',
      when: serves('promulgation'),
      run: ({ detail }) =>
        follow(navigation.showNamed('RejectPromulgationDialog', detail), { userProcessState: 2 }),
    },
    {
      key: 'promulgate',
      label: 'promulgate',
      icon: Stamp,
      look: 'filled',
      when: serves('promulgation'),
      run: ({ detail }) => follow(navigation.openDetail('PromulgationPage', detail), { userProcessState: 4 }),
    },

    {
      key: 'handOverFlashSign',
      label: 'swap_flash_sign',
      icon: Repeat2,
      when: isFurther(rules.canOpenSwapFlashSign),
      run: ({ detail }) => change(handOverFlashSign(text, detail)),
    },
    {
      key: 'changeSigners',
      label: 'update_list_signer',
      icon: UsersRound,
      when: isFurther(rules.canUpdateSigners),
      run: ({ detail }) => change(changeSigners(text, detail)),
    },
    {
      key: 'askForPapers',
      label: 'additional_request',
      icon: FilePlus2,
      when: isFurther(rules.canRequestAdditional),
      run: ({ detail: text }) =>
        follow(
          navigation.showNamed('AdditionalRequestDialog', {
            text,
            officeSenderNameVof2: text.officeSenderNameVof2,
          }),
        ),
    },
    {
      key: 'assign',
      label: 'assignee_user_process',
      icon: UserRoundPen,
      when: isFurther(({ type, detail }) => type === SignList.review && detail.isChangeAssistant === true),
      run: ({ detail }) =>
        follow(
          navigation.showNamed('AssignProcessorDialog', { text: detail, leaderId: detail.leaderId ?? 0 }),
        ),
    },
    {
      key: 'askForOpinion',
      label: 'ask_opinion',
      icon: MessageCircleQuestionMark,
      when: isFurther(rules.isReview),
      async run({ detail, autoReview }) {
        const form = { text: detail, autoReview: autoReview ?? 1 }
        const asked = await navigation.showNamed('AskOpinionDialog', form)
        // On tablets, assistants can still review the text themselves after they have asked.
        if (asked) text.acted(layout === 'phone' ? asked : {})
      },
    },
  ]
}

async function remind({ sign }: SignDetailController, detail: DetailSignModel) {
  const { textId, pic } = detail
  const isWanted = await askConfirmation({
    title: translate('remind_sign'),
    message: <ReminderQuestion pic={pic} />,
    cancelLabel: translate('cancel_template'),
    confirmLabel: translate('confirm'),
  })
  if (!isWanted) return
  await send(textId, () => sign.pushNotification(textId), {
    success: translate('remind_sign_success'),
    failure: (refusal) => (refusal?.hasErrorStatus && refusal.message) || translate('remind_sign_fail'),
    ...changing(detail),
  })
}

const ReminderQuestion = ({ pic }: { pic: readonly Pic[] }) => (
  <>
    Đ/c có chắc chắn muốn nhắc
    <br />
    Đ/c{' '}
    {pic.map(({ nameProcess, typeProcess, ids }, index) => (
      // biome-ignore lint/suspicious/noArrayIndexKey: a person may be listed twice, and the order never changes
      <Fragment key={index}>
        <PeopleLink name={nameProcess} people={{ type: typeProcess, ids }} />
        {index < pic.length - 1 ? ', ' : ' '}
      </Fragment>
    ))}
    ký văn bản này không?
  </>
)

async function resubmit(text: SignDetailController, { detail }: Situation) {
  const { isDone } = await send({ textId: text.text.textId }, () => text.sign.restoreText(text.text.textId), {
    success: translate('resubmit_sign_success'),
    ...foundInText(detail, async (text) => (await text.detail()).state === 1),
  })
  if (isDone) text.acted({ userProcessState: 1 })
}

async function handOverFlashSign({ sign, text }: SignDetailController, detail: DetailSignModel) {
  const signInfo = await lookUp(() => sign.getSignInfo(text), translate('error_data'))
  if (!signInfo) return false
  const flashSignerIds = signInfo.flashesSignAll.map(({ empVhrId }) => empVhrId)
  return navigation.showNamed('FlashSignDelegatePicker', { text: detail, flashSignerIds })
}

/** Loads the present order first, because all of it is sent back. */
async function changeSigners({ sign, text }: SignDetailController, { hierarchyIds }: DetailSignModel) {
  const parts = () =>
    Promise.all([
      sign.getSignDetail(text),
      sign.getSignInfo(text),
      sign.getWebSignInfo(text.textId),
      hierarchyIds.length > 0 ? sign.getSignerEnd(hierarchyIds) : [],
    ])
  const found = await lookUp(parts, translate('error_data'))
  if (!found) return false
  const [detail, { approvalSign }, approvals, finalSigners] = found
  return navigation.showNamed('AddSignersPicker', {
    text: detail,
    signers: signerNodes(approvalSign, detail),
    parallelMode: isInParallelMode(detail),
    keepLastSignerLast: endsWithFinalSigner(approvals, finalSigners),
  })
}
