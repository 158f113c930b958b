import type { DigitalSignModel } from '../../services/sign/DigitalSignModel'
import type { SignListSearch } from '../../services/sign/signListRequest'
import type { TextToOpen } from '../../shared/signtext/TextToOpen'

export const textToOpen = (text: DigitalSignModel, { tabId, states }: SignListSearch): TextToOpen => ({
  textId: text.textId,
  type: tabId,
  subType: states[0] ?? null,
  userProcessState: text.state,
  textSignNextId: text.textSignNextId,
  askOpinion: text.askOpinion,
  autoReview: text.autoReview,
})
