import type { DigitalSignModel } from '../../services/sign/DigitalSignModel'
import type { SignListPart } from '../../services/sign/signListRequest'
import type { TextToOpen } from '../../shared/signtext/TextToOpen'

export const textToOpen = (text: DigitalSignModel, { tabId, states }: SignListPart): TextToOpen => ({
  textId: text.textId,
  type: tabId,
  subType: states[0] ?? null,
  userProcessState: text.state,
  textSignNextId: text.textSignNextId,
  askOpinion: text.askOpinion,
  autoReview: text.autoReview,
})
