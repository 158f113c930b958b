import { SignList, SignPart } from '../../services/sign/SignList'
import type { TextKey } from '../../ui_kit/texts/keys'

/**
 * Returns the label for what people do with a text in a tab. `type` is the `id` of the tab. Null if the tab has no
 * label of its own.
 */
export function signLabel(type: number, userProcessState: number): TextKey | null {
  if ([2, 8, SignPart.comingSoon].includes(userProcessState)) return 're_sign'
  return labels[type] ?? null
}

const labels: Readonly<Record<number, TextKey>> = {
  [SignList.signature]: 'sign_title',
  [SignList.review]: 'title_opinion_assistant',
  [SignList.formCheck]: 'modality',
  [SignList.flash]: 'flash_sign',
  [SignList.assistantReview]: 'title_opinion_assistant',
}
