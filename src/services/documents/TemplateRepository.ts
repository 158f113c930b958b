import { PageDataCommon, type PageRequest } from '../../models/paging'
import { ApiClient } from '../../network/ApiClient'
import { registry } from '../../state/ServiceRegistry'
import { DocumentTemplate, type TemplateType } from './DocumentTemplate'

/** The texts that the signed-in person keeps for comments. */
export class TemplateRepository {
  constructor(private readonly client = registry.get(ApiClient)) {}

  async getTemplates({ page, size }: PageRequest, type: TemplateType, signal?: AbortSignal) {
    const options = { query: { page, size }, signal }
    const found = await this.client.ask('document/v1.0/get-template', { type }, options)
    return DocumentTemplate.listFromJson(PageDataCommon.fromJson(found).content)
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
