import { SignList } from '../../services/sign/SignList'
import type { TextKey } from '../../ui_kit/texts/keys'
import { translate } from '../../ui_kit/texts/LanguageController'

/** Names what people do with the ticked texts of a tab: "Phê duyệt, ký tất cả". `type` is the `id` of the tab. */
export const titleForTicked = (type: number) =>
  `${translate(titles[type] ?? 'approve_sign')} ${translate('all').toLowerCase()}`

const titles: Readonly<Record<number, TextKey>> = {
  [SignList.review]: 'title_opinion_assistant',
  [SignList.formCheck]: 'modality',
}
