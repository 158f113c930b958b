import { int, record, text } from '../../models/record'
import { ApiClient } from '../../network/ApiClient'
import { RequestException } from '../../network/RequestException'
import { isCancelled } from '../../platform/isCancelled'
import { registry } from '../../state/ServiceRegistry'

export class StaffImageSign extends record('StaffImageSign', {
  /** PNG, as Base64. */
  base64Image: text(),
  /** 1 for the picture that appears on signed texts. */
  type: int(-1),
}) {}

export class SignImageRepository {
  constructor(private readonly client = registry.get(ApiClient)) {}

  async getSignImages(employeeId: number, signal?: AbortSignal) {
    const path = 'sign/v1.0/web/sign-image'
    return StaffImageSign.listFromJson(await this.client.ask(path, { employeeId }, { signal }))
  }

  /** The picture is accepted if the HTTP status is a success. The error code in the reply doesn't matter. */
  async uploadSignImage(picture: File) {
    try {
      await this.client.uploadFiles('sign/v1.0/web/upload-sign-image', [picture])
    } catch (error) {
      if (error instanceof RequestException || isCancelled(error)) throw error
    }
  }
}
