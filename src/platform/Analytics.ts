import { Logger } from './Logger'

interface AnalyticsService {
  logEvent(name: string, parameters: Readonly<Record<string, string>>): Promise<void>
}

/** Null, because browsers have no analytics service. */
const deviceService: AnalyticsService | null = null

/** Counts what people do. Its errors are logged and never reach the caller. */
export class Analytics {
  constructor(private readonly service: AnalyticsService | null = deviceService) {}

  get isAvailable() {
    return this.service !== null
  }

  async logEvent(name: string, parameters: Readonly<Record<string, string>>) {
    if (!this.service) return Logger.info('Analytics', `This device has no analytics service for "${name}"`)
    try {
      await this.service.logEvent(name, parameters)
    } catch (error) {
      Logger.error('Analytics', error)
    }
  }
}
