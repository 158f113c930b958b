import { PageDataCommon, PageRequest } from '../../models/paging'
import { ApiClient } from '../../network/ApiClient'
import { registry } from '../../state/ServiceRegistry'
import { DocumentTemplate, type TemplateType } from './DocumentTemplate'

export const templatesPerPage = 1000

/** The templates that the signed-in person has saved for comments. */
export class TemplateRepository {
  constructor(private readonly client = registry.get(ApiClient)) {}

  async getTemplates({ page, size }: PageRequest, type: TemplateType, signal?: AbortSignal) {
    const options = { query: { page, size }, signal }
    const found = await this.client.ask('document/v1.0/get-template', { type }, options)
    return DocumentTemplate.listFromJson(PageDataCommon.fromJson(found).content)
  }

  /** Looks for a template on all pages. */
  async findTemplate(
    type: TemplateType,
    isIt: (template: DocumentTemplate) => boolean,
    signal?: AbortSignal,
  ) {
    for (let page = 0; ; page++) {
      const found = await this.getTemplates(new PageRequest({ page, size: templatesPerPage }), type, signal)
      const wanted = found.find(isIt)
      if (wanted || found.length < templatesPerPage) return wanted
    }
  }

  async addTemplate(name: string, type: TemplateType = 0) {
    await this.client.ask('document/v1.0/add-template', { name, type })
  }

  async updateTemplate(template: DocumentTemplate, type: TemplateType) {
    await this.client.ask('document/v1.0/update-template', { ...template.toJson(), type })
  }

  async deleteTemplate(tempId: number, type: TemplateType) {
    await this.client.ask('document/v1.0/delete-template', { type, tempId })
  }
}
