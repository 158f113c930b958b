import { sameWords } from '../../models/sameWords'
import type { TemplateType } from '../../services/documents/DocumentTemplate'
import { TemplateRepository } from '../../services/documents/TemplateRepository'
import { send } from '../../ui_kit/busy/send'
import { serviceWordsOr } from '../../ui_kit/busy/serviceWords'
import { translate } from '../../ui_kit/texts/LanguageController'
import { showErrorToast } from '../../ui_kit/toasts/toasts'

export async function saveTemplate(text: string, type: TemplateType) {
  if (text.trim() === '') return showErrorToast(translate('save_template_error'))
  const templates = new TemplateRepository()
  await send([text, type], () => templates.addTemplate(text, type), {
    success: translate('save_template_success'),
    failure: serviceWordsOr('unknown'),
    isDone: async (signal) =>
      (await templates.findTemplate(type, ({ name }) => sameWords(name, text), signal)) !== undefined,
    about: text,
  })
}
