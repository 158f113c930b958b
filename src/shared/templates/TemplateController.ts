import { sameWords } from '../../models/sameWords'
import type { Outcome } from '../../network/Outcome'
import type { DocumentTemplate, TemplateType } from '../../services/documents/DocumentTemplate'
import { TemplateRepository, templatesPerPage } from '../../services/documents/TemplateRepository'
import { PagedList } from '../../state/PagedList'
import { StateController } from '../../state/StateController'
import { send } from '../../ui_kit/busy/send'
import { serviceWordsOr } from '../../ui_kit/busy/serviceWords'
import { translate } from '../../ui_kit/texts/LanguageController'

/** The person's templates for one type of comment. */
export class TemplateController extends StateController<object> {
  readonly #repository = new TemplateRepository()

  readonly templates = this.own(
    new PagedList<DocumentTemplate>({
      load: async (page, _, signal) => ({
        rows: await this.#repository.getTemplates(page, this.type, signal),
      }),
      idOf: ({ tempId }) => tempId,
      pageSize: templatesPerPage,
    }),
  )

  constructor(private readonly type: TemplateType) {
    super({})
  }

  /** Returns true when the service has the new text. */
  async templateChanged(template: DocumentTemplate, name: string) {
    const changed = template.with({ name })
    const { isDone } = await send(changed, () => this.#repository.updateTemplate(changed, this.type), {
      success: translate('update_template_success'),
      failure: serviceWordsOr('unknown'),
      ...this.#found(template, (stored) => sameWords(stored?.name, name)),
    })
    if (isDone) this.templates.change(template.tempId, () => changed)
    return isDone
  }

  async templateDeleted(template: DocumentTemplate) {
    const { tempId } = template
    const { isDone } = await send({ tempId }, () => this.#repository.deleteTemplate(tempId, this.type), {
      success: translate('delete_template_success'),
      failure: translate('delete_template_fail'),
      ...this.#found(template, (stored) => stored === undefined),
    })
    if (isDone) this.templates.remove(tempId)
  }

  /** Options for `send`. If the change doesn't succeed, the list reloads. */
  #found({ tempId, name }: DocumentTemplate, isAsWanted: (stored?: DocumentTemplate) => boolean) {
    return {
      isDone: async (signal: AbortSignal) =>
        isAsWanted(
          await this.#repository.findTemplate(this.type, (stored) => stored.tempId === tempId, signal),
        ),
      changed: (kind: Outcome['kind']) => void (kind === 'done' || this.templates.reload()),
      about: name,
    }
  }
}
