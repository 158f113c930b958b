import { DocumentTemplate } from '../../../src/services/documents/DocumentTemplate'
import { TemplateController } from '../../../src/shared/templates/TemplateController'
import { editTemplate } from '../../../src/shared/templates/TemplateEditPage'
import { chooseTemplate } from '../../../src/shared/templates/TemplateSheet'
import { showToast } from '../../../src/ui_kit/toasts/toasts'
import { longText } from '../samples'
import type { Group } from '../table'

export const templates: Group = {
  TemplateSheet: {
    filled: async () => {
      const chosen = await chooseTemplate(0, '')
      if (chosen) showToast(chosen.name)
    },
  },
  TemplateEditPage: {
    'very long text': () =>
      editTemplate(new DocumentTemplate({ tempId: 1, name: longText.repeat(6) }), new TemplateController(0)),
  },
}
