import { refusalMessage } from '../../network/refusalMessage'
import { isCancelled } from '../../platform/isCancelled'
import type { DocumentTemplate, TemplateType } from '../../services/documents/DocumentTemplate'
import { TemplateRepository } from '../../services/documents/TemplateRepository'
import { PagedList } from '../../state/PagedList'
import { StateController } from '../../state/StateController'
import { LoadingOverlay } from '../../ui_kit/busy/LoadingOverlay'
import { translate } from '../../ui_kit/texts/LanguageController'
import { showStatusToast } from '../../ui_kit/toasts/toasts'

/** The texts that a person keeps for one type of comment. */
export class TemplateController extends StateController<object> {
  readonly #repository = new TemplateRepository()

  readonly templates = this.own(
    new PagedList<DocumentTemplate>({
      load: async (page, _, signal) => ({
        rows: await this.#repository.getTemplates(page, this.type, signal),
      }),
      idOf: ({ tempId }) => tempId,
      pageSize: 1000,
    }),
  )

  constructor(private readonly type: TemplateType) {
    super({})
  }

  /** True when the service has the new text. */
  templateChanged = this.single(async (_, template: DocumentTemplate) => {
    const isDone = await this.#send(
      () => this.#repository.updateTemplate(template, this.type),
      'update_template_success',
      (error) => refusalMessage(error) || translate('unknown'),
    )
    if (isDone) this.templates.change(template.tempId, () => template)
    return isDone
  })

  templateDeleted = this.single(async (_, { tempId }: DocumentTemplate) => {
    const isDone = await this.#send(
      () => this.#repository.deleteTemplate(tempId, this.type),
      'delete_template_success',
      () => translate('delete_template_fail'),
    )
    if (isDone) this.templates.remove(tempId)
  })

  /** Tells the person how it went. */
  async #send(
    send: () => Promise<void>,
    success: 'update_template_success' | 'delete_template_success',
    failureOf: (error: unknown) => string,
  ) {
    LoadingOverlay.show()
    try {
      await send()
      showStatusToast('success', translate(success))
      return true
    } catch (error) {
      if (!isCancelled(error)) showStatusToast('error', failureOf(error))
      return false
    } finally {
      LoadingOverlay.hide()
    }
  }
}
