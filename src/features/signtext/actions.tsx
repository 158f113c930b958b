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
import type { Pic } from '../../services/sign/Pic'
import { PeopleLink } from '../../shared/contact/PeopleLink'
import type { Action } from '../../ui_kit/actions/Action'
import { send } from '../../ui_kit/busy/send'
import { askConfirmation } from '../../ui_kit/dialogs/ConfirmDialog'
import { openDetail } from '../../ui_kit/dialogs/openDetail'
import type { Layout } from '../../ui_kit/look/layout'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import type { RouteName } from '../../ui_kit/navigator/routes'
import { translate } from '../../ui_kit/texts/LanguageController'
import type { Situation } from './rules'
import * as rules from './rules'
import type { SignDetailController } from './SignDetailController'
import { endsWithFinalSigner, isInParallelMode, signerNodes } from './signerOrder'

/** What a person may do with this text. The forms belong to other areas: without its form an action doesn't show. */
export function textActions(text: SignDetailController, layout: Layout): readonly Action<Situation>[] {
  const { textId } = text.text
  const signForm = layout === 'tablet' ? 'SignPanel' : 'SignDialog'
  const serves =
    (purpose: ReturnType<typeof rules.purposeOf>, form?: RouteName, fits = (_: Situation) => true) =>
    (situation: Situation) =>
      rules.purposeOf(situation, layout) === purpose && (!form || navigation.has(form)) && fits(situation)
  const isFurther = (form: RouteName, fits: (situation: Situation) => boolean) =>
    serves('signature', form, (situation) => rules.showsMore(situation) && fits(situation))
  /** Nothing follows when the form is left. */
  const follow = async (form: Promise<unknown>, state?: Parameters<typeof text.acted>[0]) => {
    if (await form) text.acted(state)
  }

  return [
    {
      key: 'remind',
      label: 'remind_sign',
      icon: BellRing,
      look: 'filled',
      when: serves('reminder'),
      run: ({ detail }) => remind(text, detail.pic),
    },
    {
      key: 'correctComment',
      label: 'update_opinion_approve',
      icon: MessageSquareText,
      look: 'filled',
      when: (situation) =>
        situation.subType !== rules.comingSoon &&
        situation.detail.isEditComment &&
        rules.ownStep(situation) !== undefined &&
        navigation.has('ApprovalCommentDialog'),
      run(situation) {
        const step = rules.ownStep(situation)
        return step && follow(navigation.showNamed('ApprovalCommentDialog', step))
      },
    },
    {
      key: 'resubmit',
      label: 'resubmit',
      icon: Undo2,
      look: 'filled',
      when: ({ type, userProcessState }) => type === 0 && userProcessState === 2,
      run: () => resubmit(text),
    },
    {
      key: 'reject',
      label: 'reject',
      icon: X,
      look: 'outlined',
      when: serves(
        'signature',
        signForm,
        (situation) => rules.showsSignGroup(situation) && rules.isRejectable(situation, layout),
      ),
      run: () => text.signingRequested(true),
    },
    {
      key: 'sign',
      label: rules.signButtonLabel,
      icon: Check,
      look: 'filled',
      when: serves('signature', signForm, rules.showsSignGroup),
      run: () => text.signingRequested(false),
    },
    {
      key: 'giveOpinion',
      label: 'give_opinion',
      icon: MessageSquareText,
      look: 'filled',
      when: serves('opinion', 'GiveOpinionDialog', ({ isOpinionGiven }) => !isOpinionGiven),
      run: ({ textSignNextId }) =>
        follow(
          navigation.showNamed('GiveOpinionDialog', {
            textId,
            textSignNextId: textSignNextId ?? 0,
            askOpinion: text.opened.askOpinion ?? '',
          }),
          { userProcessState: 0, isOpinionGiven: true },
        ),
    },
    {
      key: 'rejectPromulgation',
      label: 'reject_promulgate',
      icon: X,
      look: 'outlined',
      when: serves('promulgation', 'RejectPromulgationDialog'),
      run: () =>
        follow(navigation.showNamed('RejectPromulgationDialog', { textId }), { userProcessState: 2 }),
    },
    {
      key: 'promulgate',
      label: 'promulgate',
      icon: Stamp,
      look: 'filled',
      when: serves('promulgation', 'PromulgationPage'),
      run: ({ detail }) =>
        follow(
          openDetail('PromulgationPage', detail, { title: 'promulgate_info', width: '80%', radius: 16 }),
          { userProcessState: 4 },
        ),
    },

    {
      key: 'handOverFlashSign',
      label: 'swap_flash_sign',
      icon: Repeat2,
      when: isFurther(
        'FlashSignDelegatePicker',
        (situation) => rules.canOpenSwapFlashSign(situation) && situation.signInfo !== null,
      ),
      run: ({ signInfo }) => {
        const flashSignerIds = signInfo?.flashesSignAll.map(({ empVhrId }) => empVhrId) ?? []
        return follow(navigation.showNamed('FlashSignDelegatePicker', { textId, flashSignerIds }))
      },
    },
    {
      key: 'changeSigners',
      label: 'update_list_signer',
      icon: UsersRound,
      when: isFurther(
        'AddSignersPicker',
        (situation) =>
          rules.canUpdateSigners(situation) && Boolean(situation.signInfo && situation.approvals),
      ),
      run: (situation) => follow(changeSigners(text, situation)),
    },
    {
      key: 'askForPapers',
      label: 'additional_request',
      icon: FilePlus2,
      when: isFurther('AdditionalRequestDialog', rules.canRequestAdditional),
      run: ({ detail: { title, officeSenderNameVof2 } }) =>
        follow(navigation.showNamed('AdditionalRequestDialog', { textId, title, officeSenderNameVof2 }), {
          userProcessState: 0,
        }),
    },
    {
      key: 'assign',
      label: 'assignee_user_process',
      icon: UserRoundPen,
      when: isFurther(
        'AssignProcessorDialog',
        ({ type, detail }) => type === 3 && detail.isChangeAssistant === true,
      ),
      run: ({ detail }) =>
        follow(navigation.showNamed('AssignProcessorDialog', { textId, leaderId: detail.leaderId ?? 0 })),
    },
    {
      key: 'askForOpinion',
      label: 'ask_opinion',
      icon: MessageCircleQuestionMark,
      when: isFurther('AskOpinionDialog', rules.isReview),
      async run({ autoReview }) {
        const asked = await navigation.showNamed('AskOpinionDialog', { textId, autoReview: autoReview ?? 1 })
        if (asked) text.acted(asked)
      },
    },
  ]
}

async function remind(text: SignDetailController, pic: readonly Pic[]) {
  const isWanted = await askConfirmation({
    title: translate('remind_sign'),
    message: <ReminderQuestion pic={pic} />,
    cancelLabel: translate('cancel_template'),
    confirmLabel: translate('confirm'),
  })
  if (!isWanted) return
  await send(() => text.sign.pushNotification(text.text.textId), {
    success: translate('remind_sign_success'),
    failure: (refusal) => (refusal?.hasErrorStatus && refusal.message) || translate('remind_sign_fail'),
  })
}

const ReminderQuestion = ({ pic }: { pic: readonly Pic[] }) => (
  <>
    Đ/c có chắc chắn muốn nhắc
    <br />
    Đ/c{' '}
    {pic.map(({ nameProcess, typeProcess, ids }, index) => (
      // biome-ignore lint/suspicious/noArrayIndexKey: one person may stand there twice, and none ever moves
      <Fragment key={index}>
        <PeopleLink name={nameProcess} people={{ type: typeProcess, ids }} />
        {index < pic.length - 1 ? ', ' : ' '}
      </Fragment>
    ))}
    ký văn bản này không?
  </>
)

async function resubmit(text: SignDetailController) {
  const isSent = await send(() => text.sign.restoreText(text.text.textId), {
    success: translate('resubmit_sign_success'),
    failure: (refusal) => refusal?.message || translate('unknown'),
  })
  if (isSent) text.acted({ userProcessState: 1 })
}

async function changeSigners(text: SignDetailController, { detail, signInfo, approvals }: Situation) {
  const { hierarchyIds, textId } = detail
  let keepLastSignerLast = false
  const isKnown = await send(
    async () => {
      const finalSigners = hierarchyIds.length > 0 ? await text.sign.getSignerEnd(hierarchyIds) : []
      keepLastSignerLast = endsWithFinalSigner(approvals ?? [], finalSigners)
    },
    { failure: translate('error_data') },
  )
  if (!isKnown) return false
  return navigation.showNamed('AddSignersPicker', {
    textId,
    signers: signerNodes(signInfo?.approvalSign ?? [], detail),
    parallelMode: isInParallelMode(detail),
    keepLastSignerLast,
  })
}
