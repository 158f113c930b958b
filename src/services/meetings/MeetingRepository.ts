import { int, optional, record, text } from '../../models/record'
import { ApiClient } from '../../network/ApiClient'
import { Logger } from '../../platform/Logger'
import { registry } from '../../state/ServiceRegistry'

/** Something that the bank configures for everybody. */
export class SystemParameter extends record('SystemParameter', {
  systemParameterid: optional(int()),
  code: optional(text()),
  name: optional(text()),
  value: optional(text()),
  description: optional(text()),
}) {}

export class MeetingRepository {
  constructor(private readonly client = registry.get(ApiClient)) {}

  /** Which positions may see the schedules of the bank's leaders. Nothing when it can't be had. */
  async findParameters(signal?: AbortSignal): Promise<readonly SystemParameter[]> {
    try {
      const found = await this.client.ask('sys/v1.0/parameters/find-by-codes', ['CODE_SYS_ROLE_LDNH'], {
        signal,
      })
      return SystemParameter.listFromJson(found ?? [])
    } catch (error) {
      Logger.error('MeetingRepository', error)
      return []
    }
  }
}
