import { Logger } from '../../platform/Logger'
import { PushService } from '../../platform/PushService'
import { registry } from '../../state/ServiceRegistry'
import { translate } from '../../ui_kit/texts/LanguageController'

/**
 * Sets whose messages the device shows with their content while the application is closed or hidden. Null if it shows
 * nobody's content. This applies to all tabs.
 */
export function showMessagesOf(employeeId: number | null) {
  registry
    .get(PushService)
    .belongsTo({ employeeId, hint: translate('message_waits') })
    .catch((error) => Logger.error('PushService', error))
}
