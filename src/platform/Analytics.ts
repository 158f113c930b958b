import { Logger } from './Logger'

/** What the device's analytics service takes. */
interface AnalyticsService {
  logEvent(name: string, parameters: Readonly<Record<string, string>>): Promise<void>
}

/** A browser has no such service of the bank's. */
const deviceService: AnalyticsService | null = null

/** Counts what people do. Nobody waits for it, and its errors disturb nobody. */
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
