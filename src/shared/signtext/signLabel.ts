import type { TextKey } from '../../ui_kit/texts/keys'

/**
 * What a person does with a text of this list, by the `id` of its tab and by what the person has done with it. Null
 * in lists that have no word of their own for it.
 */
export function signLabel(type: number, userProcessState: number): TextKey | null {
  if ([2, 8, -99].includes(userProcessState)) return 're_sign'
  return labels[type] ?? null
}

const labels: Readonly<Record<number, TextKey>> = {
  1: 'sign_title',
  3: 'title_opinion_assistant',
  4: 'modality',
  5: 'flash_sign',
  6: 'title_opinion_assistant',
}
