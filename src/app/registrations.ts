import { ApiClient } from '../network/ApiClient'
import { ParleyApiClient } from '../network/ParleyApiClient'
import { Analytics } from '../platform/Analytics'
import { CrashReporter } from '../platform/CrashReporter'
import { LocalNotificationService } from '../platform/LocalNotificationService'
import { PushService } from '../platform/PushService'
import { registry } from '../state/ServiceRegistry'
import { NavigationService, navigation } from '../ui_kit/navigator/NavigationService'
import { LanguageController, language } from '../ui_kit/texts/LanguageController'

/**
 * Registers what `registry.get` finds: the shared services, and the clients. Repositories have no state, so they are
 * made where they are used, each with a client of its own.
 */
export function registerServices() {
  registry.factory(ApiClient, () => new ApiClient())
  registry.factory(ParleyApiClient, () => new ParleyApiClient())
  registry.singleton(NavigationService, navigation)
  registry.singleton(LanguageController, language)
  registry.singleton(PushService, new PushService())
  registry.singleton(LocalNotificationService, new LocalNotificationService())
  registry.singleton(CrashReporter, new CrashReporter())
  registry.singleton(Analytics, new Analytics())
}
