import { SignList } from '../../services/sign/SignList'
import type { TextKey } from '../../ui_kit/texts/keys'
import { translate } from '../../ui_kit/texts/LanguageController'

/** What is done with the ticked texts of a tab, by its `id`: "Phê duyệt, ký tất cả". */
export const titleForTicked = (type: number) =>
  `${translate(titles[type] ?? 'approve_sign')} ${translate('all').toLowerCase()}`

const titles: Readonly<Record<number, TextKey>> = {
  [SignList.review]: 'title_opinion_assistant',
  [SignList.formCheck]: 'modality',
}
