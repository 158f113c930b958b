import { expect, test, vi } from 'vitest'
import { DetailSignModel } from '../../services/sign/DetailSignModel'
import { AdditionalRequestEntry } from '../../services/sign/TextRequests'
import { WebSignStep } from '../../services/sign/WebSignStep'
import { labelOf } from '../../ui_kit/actions/Action'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import { textActions } from './actions'
import type { Situation } from './rules'
import type { SignDetailController } from './SignDetailController'

type Changes = Partial<Omit<Situation, 'detail'>> & { readonly detail?: Partial<DetailSignModel> }

/** Makes a text that waits for the person's signature, with these changes. */
const situationOf = ({ detail, ...changes }: Changes): Situation => ({
  detail: new DetailSignModel({ stateSign: 0, ...detail }),
  type: 1,
  subType: -10,
  userProcessState: 0,
  userId: 8,
  approvals: [new WebSignStep({ empVhrId: 8 })],
  requests: [],
  question: null,
  isForOpinion: false,
  autoReview: null,
  backgroundSignStatus: null,
  ...changes,
})

const text = { text: { textId: 7 }, opened: { textId: 7 } } as SignDetailController
const offered = (changes: Changes, layout: 'phone' | 'tablet' = 'phone') => {
  const situation = situationOf(changes)
  const actions = textActions(text, layout).filter((action) => action.when(situation))
  return actions.map((action) => labelOf(action, situation)).join(' ')
}

const further = 'swap_flash_sign additional_request'
const request = (status: number, employeeId: number) => [new AdditionalRequestEntry({ status, employeeId })]

const question = { textSignNextId: 0, askOpinion: '' }

test.each<[string, Changes, string]>([
  ['to sign', {}, `reject sign_title ${further}`],
  ['that came back after a rejection', { userProcessState: 8, detail: { stateSign: 8 } }, 'reject re_sign'],
  ['that was signed', { userProcessState: 4, detail: { stateSign: 4 } }, ''],
  ['that can only be signed', { detail: { rejectEnable: false } }, `sign_title ${further}`],
  ['from the list of initials', { detail: { tabId: 5 } }, `sign_title ${further}`],
  [
    'for which the person has asked for papers',
    { requests: request(1, 8) },
    'reject sign_title swap_flash_sign',
  ],
  ['whose requests for papers have not loaded yet', { requests: null }, 'reject sign_title swap_flash_sign'],
  ['for which others have asked for papers', { requests: request(1, 9) }, `reject sign_title ${further}`],
  ['for which the papers have come', { requests: request(2, 8) }, `reject sign_title ${further}`],
  ['that is still to come', { subType: -99 }, 'remind_sign'],
  ['with a question to the person', { subType: -70, isForOpinion: true, question }, 'give_opinion'],
  ['to sign first, and then to advise on', { question }, `reject sign_title ${further}`],
  ['to advise on first, and then to sign', { isForOpinion: true, question }, 'give_opinion'],
  ['to advise on first, and then to initial', { type: 5, isForOpinion: true, question }, 'give_opinion'],
  ['that was signed, but has an open question', { userProcessState: 4, question }, 'give_opinion'],
  ['that was answered', { subType: -70, isForOpinion: true }, ''],
  ['with an earlier opinion', { subType: -80, isForOpinion: true }, ''],
  [
    'whose comment can be corrected',
    { detail: { isEditComment: true } },
    `update_opinion_approve reject sign_title ${further}`,
  ],
  [
    'without a comment of the person',
    { detail: { isEditComment: true }, approvals: [] },
    `reject sign_title ${further}`,
  ],

  ['that the person has submitted', { type: 0, subType: 1, userProcessState: 1 }, 'update_list_signer'],
  ['with fixed signers', { type: 0, subType: 1, userProcessState: 1, detail: { typeId: 1002 } }, ''],
  ['of the person that was rejected', { type: 0, subType: 2, userProcessState: 2 }, 'resubmit'],
  [
    'to promulgate',
    { type: 2, subType: 0, userProcessState: 3, detail: { state: 3 } },
    'reject_promulgate promulgate',
  ],
  ['that is promulgated', { type: 2, subType: 0, userProcessState: 4, detail: { state: 4 } }, ''],

  [
    'to review',
    { type: 3, subType: 10, detail: { isChangeAssistant: true } },
    'reject title_opinion_assistant additional_request assignee_user_process ask_opinion',
  ],
  [
    'whose review ends with an answer',
    { type: 3, subType: 10, autoReview: 1 },
    'additional_request ask_opinion',
  ],
  [
    'that a fellow assistant reviews',
    { type: 3, subType: 10, userProcessState: 4 },
    'additional_request ask_opinion',
  ],
  ['that waits for the leader', { type: 3, subType: 93 }, 'additional_request'],
  ['to check', { type: 4, subType: 0 }, 'reject modality'],
  ['to initial', { type: 5, subType: 0 }, 'reject flash_sign additional_request'],
  ['that the person may not initial', { type: 5, subType: 0, userProcessState: 6 }, 'additional_request'],

  [
    'to sign by authorisation',
    { type: 7, detail: { waitingSigning: true } },
    'reject sign_now swap_flash_sign',
  ],
  [
    'that is being signed in the background',
    { type: 7, backgroundSignStatus: 0, detail: { waitingSigning: true } },
    'swap_flash_sign',
  ],
])('the actions on a text %s', (_, changes, labels) => {
  expect(offered(changes)).toBe(labels)
})

test.each([
  ['phone', { autoReview: 1 }],
  ['tablet', {}],
] as const)(
  'after a question to others, assistants lose their own actions on phones, but not on tablets: %s',
  async (layout, changes) => {
    const acted = vi.fn()
    vi.spyOn(navigation, 'showNamed').mockResolvedValueOnce({ autoReview: 1 })
    const actions = textActions({ ...text, acted } as unknown as SignDetailController, layout)
    await actions.find(({ key }) => key === 'askForOpinion')?.run(situationOf({ type: 3, subType: 10 }))
    expect(acted).toHaveBeenCalledExactlyOnceWith(changes)
  },
)

test('rejecting depends on the state of the text on phones, and on that of the person on tablets', () => {
  const isRejected = { detail: { state: 2, stateSign: 0 } }
  expect(offered(isRejected, 'phone')).not.toContain('reject')
  expect(offered(isRejected, 'tablet')).toContain('reject')
})
